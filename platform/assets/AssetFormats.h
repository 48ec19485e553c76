#pragma once
#include "core/utility/ValueOrError.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Json.h"
#include "engine/draw/Picture.h"

namespace pyxa {

// What the bytes of a file are to the game, by the type that is asked for: a picture, a sound, a text, or any record,
// which is written as JSON. Called on other threads.
template <class T>
ValueOrError<std::shared_ptr<const T>> readAsset(const std::string& name, std::string_view bytes) {
    using Result = ValueOrError<std::shared_ptr<const T>>;
    auto record = std::make_shared<T>();
    const std::string error = engine::fromJson(bytes, *record, engine::JsonMissing::Keep);
    return error.empty() ? Result::createValue(std::move(record)) : Result::createError(name + ": " + error);
}

template <>
ValueOrError<engine::PicturePtr> readAsset<engine::Picture>(const std::string& name, std::string_view bytes);
template <>
ValueOrError<std::shared_ptr<const engine::AudioClip>> readAsset<engine::AudioClip>(const std::string& name,
                                                                                    std::string_view bytes);
template <>
ValueOrError<std::shared_ptr<const std::string>> readAsset<std::string>(const std::string& name,
                                                                        std::string_view bytes);

}  // namespace pyxa
