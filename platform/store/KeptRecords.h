#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Task.h"

namespace pyxa {

using namespace engine;

// JSON records that must outlive the game until somebody is done with them, each in a small file of its own. What a
// game leaves behind, however it ended, the next one takes over; what belongs to another window stays with that.
class KeptRecords {
public:
    struct Record {
        std::string Name, Json;
    };

    explicit KeptRecords(std::string folder);  // made where it is missing
    ~KeptRecords();

    std::vector<Record> takeOver();  // in the order of their names

    // Once this has returned a killed game doesn't lose the record, and a moment later not even a power cut does. The
    // same name replaces it. Returns an error text, or nothing.
    std::string keep(const std::string& name, std::string json);
    void drop(const std::string& name);

private:
    class File;

    std::shared_ptr<File> make(const std::string& path) const;
    Task<> harden(std::shared_ptr<File> file);

    const std::string _folder;
    std::map<std::string, std::shared_ptr<File>> _files;
};

}  // namespace pyxa
