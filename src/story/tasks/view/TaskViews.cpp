#include "TaskViews.h"

#include "economy/visuals/GameItemWidget.h"
#include "engine/canvas/text.h"

void NotEnoughCurrencyView::Members(MemberList& m) {
    m("missingItem", missingItem_);
    m("missingAmount", missingAmount_);
}

void NotEnoughCurrencyView::Actions(ActionList& a) {
    a("InvokeCloseClicked", [this] { CloseClicked.Raise(); });
    a("InvokePlayClicked", [this] { PlayClicked.Raise(); });
}

void NotEnoughCurrencyView::ShowMissing(const GameItemAmount& missing) {
    // Without a domain, the id is a key of the inventory, such as that of stars.
    const bool isPlainKey = missing.id.domain.empty();
    missingItem_->SetItem({isPlainKey ? "Inventory" : missing.id.domain, missing.id.item});
    missingAmount_->Set(std::to_string(missing.amount));
}

void PlayCutsceneView::Members(MemberList& m) { m("debugInfoLabel", debugInfoLabel_); }
Text& PlayCutsceneView::DebugInfoLabel() const { return *debugInfoLabel_; }
