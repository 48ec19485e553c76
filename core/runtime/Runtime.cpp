/*
 * Runs the services of one game run: registration starts their initialization, and from then on
 * frames, pause events and the final dispose are passed to them in order of registration. These
 * calls go through one loop that logs what a service throws and continues with the next.
 */
#include "core/runtime/Runtime.h"

#include <algorithm>
#include <cmath>

#include "core/logging/LogMan.h"
#include "core/operations/Operation.h"
#include "engine/base/ClassName.h"
#include "engine/base/Clock.h"
#include "engine/scene/World.h"

namespace pyxa {
namespace {

ILog& log() {
    static ILog& log = LogMan::getClassLogger<Runtime>();
    return log;
}

}  // namespace

Routine Service::initialize() {
    co_await initialize_co();
    // Reached when initialize_co() has ended normally; a service that throws there stays unready.
    _isReady = true;
}

void Runtime::onCreate() {
    _commandsExecutor = &object().add<CommandsExecutor>(_context);
    _context.bind(*this).toSelf();
    _context.bind(_context).toSelf();
    _context.bind(_injector).toSelf();
    _context.bind(*_commandsExecutor).toSelf();
    world().input.add<&Runtime::onInput>(*this);
}

void Runtime::registerSystemComponent(Service& service) {
    const std::string& name = className(typeid(service));
    if (std::ranges::find(_systemComponents, &service) != _systemComponents.end()) {
        log().w("Can't register component {0}: component is already registered", {name});
        return;
    }
    // The service is listed before its initialization starts, so it can be ticked and paused while
    // isReady() is still false.
    _systemComponents.emplace_back(service);
    log().d("System component {0} was registered", {name});
    service.start(service.initialize());
}

void Runtime::onEnable() {
    // Without this the first tick would count from zero, and time spent disabled would count as
    // well.
    _tickedAt = Clock::seconds();
}

void Runtime::onUpdate() {
    // The difference is taken in double and then narrowed, so a long uptime costs no precision.
    // With 16.5 ms passed, 16 are reported and 0.5 stays; 17.5 more make 18.
    const auto ms = std::llrint(static_cast<float>(Clock::seconds() - _tickedAt) * 1000.0F);
    each("A tick failed in ", [ms](Service& service) { service.tickMS(ms); });
    _tickedAt += static_cast<double>(ms) / 1000;  // what is left of a millisecond counts in the next frame
}

void Runtime::onInput(const InputEvent& event) {
    if (event.kind != InputEvent::Kind::Pause) return;
    if (event.on) {
        each("Pausing failed in ", [](Service& service) { service.pause(); });
    } else if (!_isInDisposingState) {
        each("Resuming failed in ", [](Service& service) { service.resume(); });
    }
}

void Runtime::dispose() {
    // A service may call this again from its own dispose(), which would otherwise recurse.
    if (_isInDisposingState) return;
    _isInDisposingState = true;
    _commandsExecutor->dispose();
    each("Exception when disposableComponents.dispose(); ", [](Service& service) { service.dispose(); });
    _isInDisposingState = false;
}

// Those who register meanwhile are called, too.
void Runtime::each(std::string_view failure, const std::function<void(Service&)>& call) {
    // An index survives the growth of the vector when a call registers another service, whereas an
    // iterator wouldn't. Services that were destroyed leave empty references, which are skipped.
    for (std::size_t i = 0; i < _systemComponents.size(); i++) {
        Service* service = _systemComponents[i].get();
        if (!service) continue;
        try {
            call(*service);
        } catch (...) {
            logCurrentException(std::string(failure) + className(typeid(*service)));
        }
    }
}

}  // namespace pyxa
