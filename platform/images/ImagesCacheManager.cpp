/*
 * Keeps pictures as files in one folder and their names in a list, so that looking up an id
 * touches no disk. The constructor reads the list from the folder; after that cache() adds a name
 * once its file is written, and remove() drops it once the file is gone. Encoding, decoding and
 * the files' contents are left to background tasks, while the list changes outside them.
 */
#include "platform/images/ImagesCacheManager.h"

#include <algorithm>
#include <filesystem>

#include "core/logging/LogMan.h"
#include "core/utility/Files.h"
#include "platform/store/Background.h"

namespace pyxa {
namespace {

namespace fs = std::filesystem;

// An id is an address full of slashes, which a file name can't hold. With this in their place
// a/b.png is kept as a\b.png, one file directly in the folder.
constexpr char DIRECTORY_SEPARATOR_SURROGATE = '\\';

std::string replaced(std::string text, char from, char to) {
    std::ranges::replace(text, from, to);
    return text;
}

std::string fileNameOf(const std::string& id) {
    return replaced(id, '/', DIRECTORY_SEPARATOR_SURROGATE);
}

// A file is the record of one array of bytes in the serialization format MS-NRBF: this header, the picture as PNG, and
// an end mark, which shows that nothing is missing.
std::string headerFor(std::size_t size) {
    // The length is given because the text holds zero bytes, at the first of which it would
    // otherwise end.
    std::string header("\0\1\0\0\0\xFF\xFF\xFF\xFF\1\0\0\0\0\0\0\0\x0F\1\0\0\0????\2", 27);
    // The size goes in lowest byte first: 300 is 0x12C and becomes 2C 01 00 00.
    for (int i = 0; i < 4; i++) header[22 + i] = static_cast<char>(size >> 8 * i);
    return header;
}
constexpr char endMark = 0x0B;

PictureOrError readPicture(const std::string& path) {
    const std::string file = readFile(path).value_or("");
    // 28 is the header's 27 bytes and the end mark. A shorter file gives 0 here instead of
    // wrapping round to a huge size, and then fails the comparison with the header.
    const std::size_t size = file.size() - std::min<std::size_t>(file.size(), 28);
    if (!file.starts_with(headerFor(size)) || !file.ends_with(endMark)) return {nullptr, "Damaged file " + path};
    return Picture::decode(std::string_view(file).substr(27, size));
}

}  // namespace

ImagesCacheManager::ImagesCacheManager(std::string folder) : _folder(std::move(folder)) {
    std::error_code error;
    fs::create_directories(_folder, error);
    for (const auto& file : fs::directory_iterator(_folder, error)) _cachedFilesNames.push_back(file.path().filename());
    if (error) LogMan::getClassLogger<ImagesCacheManager>().e("Can't use {0}: {1}", {_folder, error.message()});
}

bool ImagesCacheManager::exists(const std::string& id) const {
    return std::ranges::count(_cachedFilesNames, fileNameOf(id)) > 0;
}

std::vector<std::string> ImagesCacheManager::getCachedFilesIds() const {
    std::vector<std::string> ids;
    for (const std::string& name : _cachedFilesNames) ids.push_back(replaced(name, DIRECTORY_SEPARATOR_SURROGATE, '/'));
    return ids;
}

std::int64_t ImagesCacheManager::getCachedSpritesSizeInBytes() const {
    std::int64_t size = 0;
    std::error_code error;
    for (const auto& file : fs::directory_iterator(_folder, error)) {
        const auto bytes = file.file_size(error);
        if (!error) size += static_cast<std::int64_t>(bytes);
    }
    return size;
}

std::shared_ptr<Operation<>> ImagesCacheManager::cache(PicturePtr texture, std::string id) {
    if (!isFileName(fileNameOf(id))) co_return Failure{"No file can be named after " + id};
    const std::string error = co_await inBackground([&] {
        const std::string png = texture->encodePng();
        return writeFile(path(id), headerFor(png.size()) + png + endMark);
    });
    if (!error.empty()) co_return Failure{error};
    // Only now, when the file is written, may exists() report it. An id cached again keeps its
    // single entry.
    if (!exists(id)) _cachedFilesNames.push_back(fileNameOf(id));
    co_return Success();
}

std::shared_ptr<Operation<PicturePtr>> ImagesCacheManager::getSprite(std::string id) {
    if (!exists(id)) co_return Failure{"Try to load not cached file " + id};
    const PictureOrError read = co_await inBackground([&] { return readPicture(path(id)); });
    if (read.picture) co_return read.picture;
    remove(id);
    co_return Failure{read.error};
}

std::string ImagesCacheManager::remove(const std::string& id) {
    if (!exists(id)) return "Try to remove not cached file " + id;
    std::error_code error;
    // A file that is already gone is no error here, so its name still leaves the list.
    fs::remove(path(id), error);
    if (error) return error.message();
    std::erase(_cachedFilesNames, fileNameOf(id));
    return "";
}

std::string ImagesCacheManager::removeAll() {
    // The ids are a copy, so remove() can shorten the list meanwhile.
    for (const std::string& id : getCachedFilesIds()) {
        if (std::string error = remove(id); !error.empty()) return error;
    }
    return "";
}

std::string ImagesCacheManager::path(const std::string& id) const {
    return _folder + "/" + fileNameOf(id);
}

}  // namespace pyxa
