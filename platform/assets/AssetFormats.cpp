/*
 * Turns the bytes of a file into a picture, a sound or a text, the types that readAsset does not
 * read as JSON.
 */
#include "platform/assets/AssetFormats.h"

#include "engine/audio/Synthesiser.h"

namespace pyxa {

using namespace engine;

template <>
ValueOrError<PicturePtr> readAsset<Picture>(const std::string& name, std::string_view bytes) {
    PictureOrError read = Picture::decode(bytes);
    // With the name in front the message is never empty, so the decoder's own error decides
    // whether reading failed.
    return {std::move(read.picture), name + ": " + read.error, !read.error.empty()};
}

template <>
ValueOrError<std::shared_ptr<const AudioClip>> readAsset<AudioClip>(const std::string& name, std::string_view bytes) {
    std::shared_ptr<const AudioClip> clip;
    const std::string error = name.ends_with(".sound") ? synthesise(bytes, name, clip) : decodeAudio(bytes, name, clip);
    return {std::move(clip), error, !error.empty()};
}

template <>
ValueOrError<std::shared_ptr<const std::string>> readAsset<std::string>(const std::string&, std::string_view bytes) {
    return ValueOrError<std::shared_ptr<const std::string>>::createValue(std::make_shared<std::string>(bytes));
}

}  // namespace pyxa
