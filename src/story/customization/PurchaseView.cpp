/*
 * Turns the buttons of a purchase view into one answer that a routine can wait for: clicks raise
 * events, PurchaseAnswer stores the result, and Wait hands it out.
 */
#include "PurchaseView.h"

#include "engine/canvas/text.h"

#include <algorithm>

void PurchaseView::Members(MemberList& m) {
    m("priceLabel", priceLabel);
    m("priceIcon", priceIcon);
}

void PurchaseView::Actions(ActionList& a) {
    a("Close", [this] { CloseClicked.Raise(); });
    a("Cancel", [this] { CancelClicked.Raise(); });
    a("Buy", [this] { BuyClicked.Raise(); });
}

PurchaseAnswer::PurchaseAnswer(PurchaseView& view)
    : view_(view),
      closeClicked_(view.CloseClicked.Connect(Give(Result::Closed))),
      cancelClicked_(view.CancelClicked.Connect(Give(Result::Cancelled))),
      buyClicked_(view.BuyClicked.Connect(Give(Result::Confirmed))) {}

// Keeps the smallest result: Buy and Cancel before Wait looks again give Cancelled, in either
// order.
std::function<void()> PurchaseAnswer::Give(Result result) {
    return [this, result] { answer_ = std::min(answer_.value_or(result), result); };
}

Routine PurchaseAnswer::Wait(EnumeratorResult<Result> result) {
    if (view_) view_->isAnswered = false;
    while (view_ && !answer_) co_yield NextStep;
    if (view_) view_->isAnswered = true;
    // The exchange empties answer_ for the next Wait. If the view is gone and nothing was pressed,
    // the result is Closed.
    result.value = std::exchange(answer_, std::nullopt).value_or(Result::Closed);
}
