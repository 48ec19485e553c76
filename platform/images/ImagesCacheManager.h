#pragma once
#include <vector>

#include "core/operations/Operation.h"
#include "engine/draw/Picture.h"

namespace pyxa {

// Pictures that were downloaded in this or an earlier run, one file each. Their ids are the addresses they came from.
class ImagesCacheManager {
public:
    explicit ImagesCacheManager(std::string folder);  // made where it is missing

    bool exists(const std::string& id) const;
    std::vector<std::string> getCachedFilesIds() const;
    std::int64_t getCachedSpritesSizeInBytes() const;

    std::shared_ptr<Operation<>> cache(PicturePtr texture, std::string id);
    // A file that turns out to be damaged is forgotten, so that the picture is fetched anew.
    std::shared_ptr<Operation<PicturePtr>> getSprite(std::string id);

    std::string remove(const std::string& id);  // returns an error text, or nothing
    std::string removeAll();

private:
    std::string path(const std::string& id) const;

    const std::string _folder;
    std::vector<std::string> _cachedFilesNames;
};

}  // namespace pyxa
