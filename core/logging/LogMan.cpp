/*
 * Creates one logger for each class on first request and sets levels from the configuration. A
 * single registry, guarded by its mutex, serves all callers. Loggers requested before initialize
 * print everything and are remembered as early; later ones get their level on creation.
 */
#include "core/logging/LogMan.h"

#include <map>
#include <mutex>
#include <optional>

#include "engine/base/ClassName.h"

namespace pyxa {
namespace {

struct Registry {
    std::mutex mutex;
    std::map<std::type_index, ILog> loggers;
    std::vector<ILog*> early;  // handed out before there was a configuration
    std::optional<LogsConfig> config;
};

Registry& registry() {
    static Registry registry;
    return registry;
}

}  // namespace

// Searches to the end instead of stopping at a match, which lets the last entry for a class win.
LogLevel LogsConfig::levelOf(std::string_view className) const {
    LogLevel level = RootLogLevel;
    for (const LoggerConfig& logger : Loggers) {
        if (logger.Class == className) level = logger.Level;
    }
    return level;
}

ILog& LogMan::getClassLogger(std::type_index type) {
    Registry& all = registry();
    const std::string& name = engine::className(type);
    std::lock_guard lock(all.mutex);
    // Map entries don't move when others are added, so the references and the early pointers stay
    // valid.
    auto [entry, added] = all.loggers.try_emplace(type, name, all.config ? all.config->levelOf(name) : LogLevel::All);
    if (added && !all.config) all.early.push_back(&entry->second);
    return entry->second;
}

void LogMan::initialize(LogsConfig config) {
    Registry& all = registry();
    std::lock_guard lock(all.mutex);
    // The early list is kept, so a further call sets these loggers again, while loggers created
    // after the first configuration keep the level they got.
    for (ILog* logger : all.early) logger->setLevel(config.levelOf(logger->Name));
    all.config = std::move(config);
}

}  // namespace pyxa
