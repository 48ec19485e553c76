#pragma once
#include <list>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <unordered_map>

#include "engine/draw/Picture.h"
#include "engine/draw/PictureFolder.h"

namespace engine {

using SvgValues = std::map<std::string, std::string, std::less<>>;

// Draws an SVG template. {{name}} stands for a value, {{main|#c02030}} for one that may be missing, {{width-12}} and
// {{height/2}} for sizes worked out from the picture's own. With another scale it has so many pixels for each unit of
// them. It can reach neither files nor the network.
PictureOrError drawSvg(std::string_view svg, const SvgValues& values, int width, int height, float scale = 1);

// Draws pictures beside the game, and keeps those asked for last, up to a number of bytes. Any thread may ask it.
class SvgCache {
public:
    explicit SvgCache(std::size_t bytes) : _limit(bytes) {}

    void keepIn(const std::string& folder);  // finds what earlier runs have drawn there

    // A template may turn out to be faulty only when it is drawn. Then another picture stands in, or none.
    using StandIn = std::function<PicturePtr(const std::string& error)>;
    PictureOrError get(std::string_view svg, const SvgValues& values, int width, int height, float scale = 1,
                       StandIn standIn = {});

private:
    struct Entry {
        std::string key;
        PicturePtr picture;
    };

    PicturePtr find(const std::string& key);
    void keep(std::string key, const PicturePtr& picture);

    const std::size_t _limit;
    std::shared_ptr<PictureFolder> _folder;
    std::mutex _mutex;
    std::size_t _bytes = 0;
    std::list<Entry> _entries;  // the last used first
    std::unordered_map<std::string_view, std::list<Entry>::iterator> _byKey;
};

}  // namespace engine
