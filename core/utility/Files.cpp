/*
 * Reads a file in one go, and writes one through a draft that gets its final name only when its
 * bytes are complete. writeFile() and createFile() share write() and differ in the step that
 * publishes the draft: one replaces what is there, the other leaves it. The draft lies in the same
 * folder because neither a rename nor a link can cross file systems.
 */
#include "core/utility/Files.h"

#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <memory>

namespace pyxa {
namespace {

// Writes a draft beside the file, and publishes it once it is whole.
std::string write(const std::string& path, std::string_view bytes,
                  bool (*publish)(const char* draft, const char* path)) {
    std::string draft = path + ".XXXXXX";
    const int descriptor = mkstemp(draft.data());  // with rights for the user alone
    std::FILE* file = descriptor < 0 ? nullptr : fdopen(descriptor, "wb");
    bool isWritten = file && std::fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size();
    // Small contents may leave the buffer only here, so a full disk can show up as late as this.
    if (file && std::fclose(file) != 0) isWritten = false;
    const bool isThere = isWritten && publish(draft.c_str(), path.c_str());
    // The text is made before the draft is removed, since that call may change errno.
    const std::string error = isThere ? "" : "Can't write " + path + ": " + std::strerror(errno);
    // After a rename the draft's name is already gone and this does nothing; after a link it drops
    // the second name of the same file.
    if (file) std::remove(draft.c_str());
    return error;
}

}  // namespace

std::optional<std::string> readFile(const std::string& path) {
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> file(std::fopen(path.c_str(), "rb"), std::fclose);
    if (!file) return std::nullopt;
    std::string bytes;
    char piece[65536];
    std::size_t read = 0;
    do {
        read = std::fread(piece, 1, sizeof(piece), file.get());
        bytes.append(piece, read);
    } while (read == sizeof(piece));
    // A folder can be opened on Linux, but reading it fails, so it gives none rather than an empty
    // text.
    return std::ferror(file.get()) ? std::nullopt : std::optional(std::move(bytes));
}

std::string writeFile(const std::string& path, std::string_view bytes) {
    return write(path, bytes, [](const char* draft, const char* path) { return std::rename(draft, path) == 0; });
}

std::string createFile(const std::string& path, std::string_view bytes) {
    // A link never replaces an existing file. EEXIST counts as success, so a caller must read the
    // file to learn whose bytes it has.
    return write(path, bytes,
                 [](const char* draft, const char* path) { return link(draft, path) == 0 || errno == EEXIST; });
}

bool isFileName(std::string_view name) {
    // The length is given because the set holds a zero byte, at which it would otherwise end.
    return !name.empty() && name != "." && name != ".." && name.find_first_of(std::string_view("/\0", 2)) == name.npos;
}

}  // namespace pyxa
