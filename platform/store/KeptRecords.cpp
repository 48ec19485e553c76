#include "platform/store/KeptRecords.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <filesystem>

#include "core/utility/Files.h"
#include "platform/store/Background.h"

namespace pyxa {

namespace fs = std::filesystem;

// Locked as long as it is open, so that other games see that somebody still minds it.
class KeptRecords::File {
public:
    File(const std::string& path, int flags)
        : _file(::open(path.c_str(), flags | O_RDWR | O_APPEND | O_CLOEXEC, 0600)) {}
    File(const File&) = delete;
    ~File() {
        if (_file >= 0) ::close(_file);
    }

    bool isOpen() const { return _file >= 0; }
    bool lock(int patience) const { return ::flock(_file, LOCK_EX | patience) == 0; }
    void unlock() const { ::flock(_file, LOCK_UN); }
    bool isThere() const {  // nobody has removed it since it was opened
        struct stat state{};
        return ::fstat(_file, &state) == 0 && state.st_nlink > 0;
    }
    bool append(std::string json) {
        if (json == _latest) return true;
        const std::string line = "\n" + json + "\n";  // which first ends one that a full disk may have cut
        if (::write(_file, line.data(), line.size()) != static_cast<ssize_t>(line.size())) return false;
        _latest = std::move(json);
        return true;
    }
    bool sync() const { return ::fdatasync(_file) == 0; }

private:
    const int _file;
    std::string _latest;
};

KeptRecords::KeptRecords(std::string folder) : _folder(std::move(folder)) {
    std::error_code fault;  // keep() tells if it doesn't work
    fs::create_directories(_folder, fault);
    fs::permissions(_folder, fs::perms::owner_all, fault);
}

// Some may still be on their way to the disk.
KeptRecords::~KeptRecords() {
    for (const auto& [name, file] : _files) file->unlock();
}

std::vector<KeptRecords::Record> KeptRecords::takeOver() {
    std::vector<Record> records;
    std::error_code fault;
    for (const fs::directory_entry& entry : fs::directory_iterator(_folder, fault)) {
        const std::string name = entry.path().filename();
        const auto file = std::make_shared<File>(entry.path(), 0);
        if (_files.contains(name) || !file->isOpen() || !file->lock(LOCK_NB)) continue;
        // The last whole line counts. Where there is none, keep() never returned.
        std::string text = readFile(entry.path()).value_or("");
        text.resize(text.rfind('\n') + 1);
        text.resize(text.find_last_not_of('\n') + 1);
        if (text.empty()) {
            fs::remove(entry.path(), fault);
            continue;
        }
        records.push_back({name, text.substr(text.rfind('\n') + 1)});
        _files[name] = file;
    }
    std::ranges::sort(records, {}, &Record::Name);
    return records;
}

std::string KeptRecords::keep(const std::string& name, std::string json) {
    std::shared_ptr<File>& file = _files[name];
    if (!file) file = make(_folder + "/" + name);
    std::ranges::replace(json, '\n', ' ');
    if (!file->isOpen() || !file->append(std::move(json))) {
        return "Can't write " + _folder + "/" + name + ": " + std::strerror(errno);
    }
    harden(file);
    return "";
}

std::shared_ptr<KeptRecords::File> KeptRecords::make(const std::string& path) const {
    for (;;) {
        auto file = std::make_shared<File>(path, O_CREAT);
        // A game that begins at this moment may have found the file empty, and tidied it away.
        if (!file->isOpen() || (file->lock(0) && file->isThere())) return file;
    }
}

Task<> KeptRecords::harden(std::shared_ptr<File> file) {
    co_await inBackground([file] { return file->sync(); });
}

void KeptRecords::drop(const std::string& name) {
    ::unlink((_folder + "/" + name).c_str());
    _files.erase(name);
}

}  // namespace pyxa
