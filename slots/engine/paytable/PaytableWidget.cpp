/*
 * Writes a paytable's amounts for a bet and turns its pages. Buttons ask showPage for the
 * neighbour of the present page; it shows that one, hides the rest and brings number and buttons
 * up to date.
 */
#include "slots/engine/paytable/PaytableWidget.h"

#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"
#include "slots/engine/rules/Spin.h"

namespace pyxa {

void PaytableWidget::onCreated() {
    BasicCanvasWidget::onCreated();
    CloseButton->OnClick.add<&PaytableWidget::close>(*this);
    NextPageButton->OnClick.add<&PaytableWidget::nextPage>(*this);
    PrevPageButton->OnClick.add<&PaytableWidget::previousPage>(*this);
}

// As a spin pays it that wins nothing else.
std::string PaytableWidget::amountOf(double factor, std::int64_t bet) const {
    // A real Spin does the sum, so amounts are cut or rounded as in play: 2.5 times a bet of 7
    // reads 18, or 17 when cut.
    Spin spin;
    spin.Bet = bet;
    spin.CutsWins = CutsWins;
    spin.pay({}, factor);
    return StringUtil::getAmount(spin.totalWin(), 6);
}

void PaytableWidget::updateBet(std::int64_t newBet) {
    for (const PayoutInfo& payout : Payouts) payout.TextComponent->setText(amountOf(payout.Factor, newBet));
}

void PaytableWidget::showPage(int index) {
    // Of three pages, index 5 shows the last.
    _currentIndex = std::clamp(index, 0, static_cast<int>(Pages.size()) - 1);
    for (std::size_t i = 0; i < Pages.size(); i++) Pages[i]->setActive(static_cast<int>(i) == _currentIndex);
    PageText->setText(format("{0} / {1}", {_currentIndex + 1, Pages.size()}));
    checkButtons();
}

void PaytableWidget::checkButtons() {
    PrevPageButton->showOrHide(_currentIndex > 0);
    NextPageButton->showOrHide(_currentIndex + 1 < static_cast<int>(Pages.size()));
}

}  // namespace pyxa
