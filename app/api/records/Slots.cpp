/*
 * Merges newly posted JSON into stored JSON text, going down level by level, and gives the result
 * back as text.
 */
#include "app/api/records/Slots.h"

#include <boost/json.hpp>

namespace pyxa {
namespace {

void merge(boost::json::object& into, const boost::json::object& from) {
    for (const auto& [key, value] : from) {
        // A key that is not there yet arrives as null and so takes the new value whole.
        boost::json::value& old = into[key];
        old.is_object() && value.is_object() ? merge(old.get_object(), value.get_object()) : void(old = value);
    }
}

}  // namespace

std::optional<std::string> mergeJsonProgress(std::string_view progress, std::string_view posted) {
    boost::system::error_code fault;
    boost::json::value merged = boost::json::parse(progress, fault);
    // Not parsed after a first fault, since a second parse would clear it.
    const boost::json::value news = fault ? nullptr : boost::json::parse(posted, fault);
    if (fault || !merged.is_object() || !news.is_object()) return std::nullopt;
    merge(merged.get_object(), news.get_object());
    return boost::json::serialize(merged);
}

}  // namespace pyxa
