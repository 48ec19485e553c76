#pragma once
#include "core/ui/BasicCanvasWidget.h"
#include "core/ui/ButtonWidget.h"
#include "core/ui/WidgetPrefabs.h"
#include "engine/ui/Label.h"

namespace pyxa {

class StandardMathConfig;

// What a machine tells of itself when the player asks for its pays.
struct PaytableWidgetData {
    std::int64_t Bet = 0;
    const StandardMathConfig* Math = nullptr;  // of which the pages are made; only read when the dialog opens
    std::string Title;
    std::string Main = "#5a1fb4";  // the machine's colour
    std::string Symbols;           // those of its symbols that don't look as their names suggest
    std::vector<std::pair<std::string, std::string>>
        Rules;              // what its special symbols do; open: told from its mathematics
    bool CutsWins = false;  // to whole coins; others are rounded
    bool HasDrums = false;  // which also show whole symbols beyond their blanks, where these don't count
};

// Explains a machine on pages: what its symbols pay for the present bet, what they do, and its lines. A machine with
// more to explain adds pages of its own.
class PaytableWidget : public BasicCanvasWidget {
public:
    struct PayoutInfo {
        double Factor;
        Ref<Label> TextComponent;
    };

    std::vector<Ref<SceneObject>> Pages;
    std::vector<PayoutInfo> Payouts;
    Ref<ButtonWidget> CloseButton, NextPageButton, PrevPageButton;
    Ref<Label> TitleText, PageText;
    bool CutsWins = false;

    std::string amountOf(double factor, std::int64_t bet) const;
    virtual void updateBet(std::int64_t newBet);
    void showPage(int index);

protected:
    void onCreated() override;
    virtual void checkButtons();

private:
    void close() { dismiss(); }
    void nextPage() { showPage(_currentIndex + 1); }
    void previousPage() { showPage(_currentIndex - 1); }

    int _currentIndex = 0;
};

void registerPaytable(WidgetPrefabs& widgets);  // as "Paytable"

}  // namespace pyxa
