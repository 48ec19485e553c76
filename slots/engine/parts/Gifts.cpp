#include "slots/engine/parts/Gifts.h"

#include "slots/engine/math/TextTable.h"
#include "slots/engine/rules/Prizes.h"

namespace Kelvra::Pyxa::Slots {
namespace {

class GiftsRule : public Part {
public:
    GiftsRule(Rules& rules, const Gifts& options) : Part(rules, options.Name) {
        for (std::string_view step : split(options.Steps, "|")) _steps.emplace_back(rules, step);
    }

    void join(Order&) override {
        for (Prizes& step : _steps) step.connect();
    }
    void award(Spin& spin, int step) override {
        Prizes& gifts = _steps.at(static_cast<std::size_t>(step - 1));
        gifts.give(spin, gifts[gifts.draw()], Name);
    }
    std::vector<std::string> cheats() const override {
        std::vector<std::string> all;
        for (const Prizes& step : _steps) {
            for (const std::string& gift : step.cheats()) {
                if (std::ranges::find(all, gift) == all.end()) all.push_back(gift);
            }
        }
        return all;
    }
    void force(std::string_view gift) override {
        for (Prizes& step : _steps) step.fix(gift);
    }

private:
    std::deque<Prizes> _steps;
};

}  // namespace

Part* Gifts::make(Rules& rules) const {
    return new GiftsRule(rules, *this);
}

}  // namespace Kelvra::Pyxa::Slots
