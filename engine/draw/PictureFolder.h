#pragma once
#include <condition_variable>
#include <deque>
#include <filesystem>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>

#include "engine/draw/Picture.h"

namespace engine {

// Drawn pictures on the disk, where the next run finds them in a tenth of the time that it takes to draw them. Any
// thread may ask. A file that can't be read or written is no fault: the picture is then drawn again.
class PictureFolder {
public:
    // Pictures of another version, such as that of the library that drew them, are not found. Those that were not used
    // for longest go when the folder has grown too large.
    PictureFolder(std::filesystem::path folder, std::string_view version);
    ~PictureFolder();  // waits for what is being written

    PicturePtr find(std::string_view key) const;
    void keep(std::string_view key, PicturePtr picture);  // written in the background

private:
    std::filesystem::path fileOf(std::string_view key) const;
    void tidy() const;
    void write();

    const std::filesystem::path _folder;
    const std::string _version;
    std::mutex _mutex;
    std::condition_variable _wake;
    std::deque<std::pair<std::filesystem::path, PicturePtr>> _waiting;
    bool _isOver = false;
    std::thread _writer;
};

}  // namespace engine
