#pragma once
#include <string>
#include <thread>

#include "server/Database.h"

namespace server {

// A copy of the players' file beside it. Should the file be damaged one day, the copy takes its place.
class SafeCopy {
public:
    // Where the file is damaged or gone: keeps what is left of it and goes on from the copy. Returns what the player
    // has to know then, else nothing.
    static std::string restore(const std::string& file);

    explicit SafeCopy(std::string file);  // made now, every hour and at the end

private:
    void copy();

    const std::string _file;
    Database _players;  // open all the time: who deletes or moves the file meanwhile leaves the copy whole
    std::jthread _thread;
};

}  // namespace server
