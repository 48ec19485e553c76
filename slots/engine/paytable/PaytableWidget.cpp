#include "slots/engine/paytable/PaytableWidget.h"

#include "core/utility/MathUtil.h"
#include "core/utility/StringUtil.h"
#include "engine/base/Format.h"

namespace Kelvra::Pyxa::Slots {

namespace {

// In full wherever players think in full: 7,500 beside 10K would look like less.
std::string amountText(std::int64_t coins) {
    return coins < 1'000'000 ? StringUtil::GetPriceFormat(coins) : StringUtil::GetUSFormat5Symbols(coins);
}

}  // namespace

void PaytableWidget::onCreated() {
    BasicCanvasWidget::onCreated();
    CloseButton->OnClick.add<&PaytableWidget::close>(*this);
    NextPageButton->OnClick.add<&PaytableWidget::nextPage>(*this);
    PrevPageButton->OnClick.add<&PaytableWidget::previousPage>(*this);
}

void PaytableWidget::UpdateBet(std::int64_t newBet) {
    for (const PayoutInfo& payout : Payouts) {
        const std::int64_t coins = MathUtil::roundToEven(payout.Factor * static_cast<double>(newBet));  // as it is paid
        payout.TextComponent->setText(amountText(coins));
    }
}

void PaytableWidget::ShowPage(int index) {
    _currentIndex = std::clamp(index, 0, static_cast<int>(Pages.size()) - 1);
    for (std::size_t i = 0; i < Pages.size(); i++) Pages[i]->setActive(static_cast<int>(i) == _currentIndex);
    PageText->setText(format("{0} / {1}", {_currentIndex + 1, Pages.size()}));
    CheckButtons();
}

void PaytableWidget::CheckButtons() {
    PrevPageButton->ShowOrHide(_currentIndex > 0);
    NextPageButton->ShowOrHide(_currentIndex + 1 < static_cast<int>(Pages.size()));
}

}  // namespace Kelvra::Pyxa::Slots
