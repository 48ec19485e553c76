/*
 * Keeps drawn pictures as compressed files, named by a hash of key and version, and reads them
 * back. find() works on the caller's thread and looks only at the disk, while keep() puts the
 * picture in a queue that one writer thread empties. That thread first tidies the folder, then
 * writes until the destructor tells it to end. The mutex guards the queue and the end flag, but is
 * not held while files are written.
 */
#include "engine/draw/PictureFolder.h"

#include <zlib.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <fstream>

namespace engine {
namespace {

namespace files = std::filesystem;

// In bytes, 600 MiB; tidy() goes down to three quarters of it, 450 MiB, so that the next few
// pictures don't make it necessary again.
constexpr std::uintmax_t largestFolder = 600 << 20;
constexpr std::uint32_t largestSide = 8192;

// Each pixel as its difference to the one above: shades and plain areas then hardly take room.
std::vector<std::uint32_t> differences(const Picture& picture) {
    std::vector<std::uint32_t> result(picture.row(0), picture.row(0) + picture.width);
    result.reserve(result.size() * static_cast<std::size_t>(picture.height));
    for (int y = 1; y < picture.height; y++) {
        const std::uint32_t *above = picture.row(y - 1), *row = picture.row(y);
        // A pixel equal to the one above becomes 0, and long runs of zeros pack well. The first
        // row is stored as it is.
        for (int x = 0; x < picture.width; x++) result.push_back(row[x] ^ above[x]);
    }
    return result;
}

void writeFile(const files::path& path, const Picture& picture) {
    const auto pixels = differences(picture);
    uLongf size = compressBound(pixels.size() * 4);
    std::vector<Bytef> packed(size);
    // Level 1 is zlib's fastest. The call also changes size from the room available to the bytes
    // used, which is what gets written.
    if (compress2(packed.data(), &size, reinterpret_cast<const Bytef*>(pixels.data()), pixels.size() * 4, 1) != Z_OK)
        return;
    const std::array<std::uint32_t, 2> head{static_cast<std::uint32_t>(picture.width),
                                            static_cast<std::uint32_t>(picture.height)};
    const files::path unfinished = path.string() + ".new";  // another run never reads half a picture
    {
        std::ofstream file(unfinished, std::ios::binary);
        file.write(reinterpret_cast<const char*>(head.data()), sizeof head);
        file.write(reinterpret_cast<const char*>(packed.data()), static_cast<std::streamsize>(size));
        if (!file.flush()) return;
    }
    std::error_code ignored;
    files::rename(unfinished, path, ignored);
}

PicturePtr readFile(const files::path& path) {
    std::ifstream file(path, std::ios::binary | std::ios::ate);
    std::array<std::uint32_t, 2> head{};
    // The file was opened at its end, so the position is its length. Checking it here keeps the
    // subtraction below from wrapping around.
    if (!file || file.tellg() < static_cast<std::streamoff>(sizeof head)) return nullptr;
    std::vector<Bytef> packed(static_cast<std::size_t>(file.tellg()) - sizeof head);
    file.seekg(0);
    file.read(reinterpret_cast<char*>(head.data()), sizeof head);
    file.read(reinterpret_cast<char*>(packed.data()), static_cast<std::streamsize>(packed.size()));
    const auto [width, height] = head;
    // The sizes are checked before they decide how much memory is taken.
    if (!file || width < 1 || height < 1 || width > largestSide || height > largestSide) return nullptr;
    std::vector<std::uint32_t> pixels = Picture::clear(static_cast<int>(width), static_cast<int>(height));
    uLongf size = pixels.size() * 4;
    if (uncompress(reinterpret_cast<Bytef*>(pixels.data()), &size, packed.data(), packed.size()) != Z_OK ||
        size != pixels.size() * 4)
        return nullptr;
    // Must run from the top down: each row needs the one above already restored.
    for (std::size_t i = width; i < pixels.size(); i++) pixels[i] ^= pixels[i - width];
    return std::make_shared<Picture>(static_cast<int>(width), static_cast<int>(height), std::move(pixels));
}

}  // namespace

PictureFolder::PictureFolder(files::path folder, std::string_view version)
    : _folder(std::move(folder)), _version(version), _writer([this] { write(); }) {}

PictureFolder::~PictureFolder() {
    {
        std::lock_guard lock(_mutex);
        _isOver = true;
    }
    // Pictures still waiting are written before the thread ends, as write() returns only once the
    // queue is empty.
    _wake.notify_one();
    _writer.join();
}

files::path PictureFolder::fileOf(std::string_view key) const {
    std::array<char, 40> name;
    const std::size_t hash = std::hash<std::string_view>()(key) ^ std::hash<std::string_view>()(_version) * 31;
    // The version counts only through the hash, so another version looks for other names. At most
    // 32 digits and the closing zero fit into the 40 characters.
    std::snprintf(name.data(), name.size(), "%016zx%zx", hash, key.size());
    return _folder / name.data();
}

PicturePtr PictureFolder::find(std::string_view key) const {
    const files::path path = fileOf(key);
    PicturePtr picture = readFile(path);
    std::error_code ignored;
    // The write time serves as the time of last use, by which tidy() picks what goes first.
    if (picture) files::last_write_time(path, files::file_time_type::clock::now(), ignored);
    return picture;
}

void PictureFolder::keep(std::string_view key, PicturePtr picture) {
    std::lock_guard lock(_mutex);
    // The picture must not be null, as the writer dereferences it. One that is still being drawn
    // is fine: the writer waits for its pixels.
    _waiting.emplace_back(fileOf(key), std::move(picture));
    _wake.notify_one();
}

void PictureFolder::tidy() const {
    struct File {
        files::path path;
        files::file_time_type used;
        std::uintmax_t size;
    };
    std::error_code error;
    files::create_directories(_folder, error);
    std::vector<File> all;
    std::uintmax_t size = 0;
    for (const auto& entry : files::directory_iterator(_folder, error)) {
        all.push_back({entry.path(), entry.last_write_time(error), entry.file_size(error)});
        size += all.back().size;
    }
    if (size <= largestFolder) return;
    // Oldest first, so removal stops before it gets to those used lately.
    std::ranges::sort(all, {}, &File::used);
    for (const File& file : all) {
        if (size <= largestFolder * 3 / 4) return;
        files::remove(file.path, error);
        size -= file.size;
    }
}

void PictureFolder::write() {
    tidy();
    std::unique_lock lock(_mutex);
    for (;;) {
        _wake.wait(lock, [this] { return _isOver || !_waiting.empty(); });
        if (_waiting.empty()) return;
        // Moved out before the entry is popped, so that the lock can be released and keep()
        // needn't wait for packing and writing.
        const auto [path, picture] = std::move(_waiting.front());
        _waiting.pop_front();
        lock.unlock();
        writeFile(path, *picture);
        lock.lock();
    }
}

}  // namespace engine
