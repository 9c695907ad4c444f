#include "FindHiddenItemsView.h"

#include "engine/canvas/text.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/texts/FloatAwayText.h"

void FindHiddenItemsView::Members(MemberList& m) {
    m("played", played_, "Shown while there is something to find");
    m("completed", featureCompleteContainer_, "Shown once everything is found");
    m("gameboard", gameboardWidget_);
    m("holders", holderWidget_);
    m("rewards", rewardsWidget_);
    m("brooms", brooms_);
    m("message", message_);
}

void FindHiddenItemsView::Actions(ActionList& a) {
    a("InvokeClose", [this] { OnClose.Raise(); });
    a("OnInfoButtonTap", [this] { OnInfoButtonPressed.Raise(); });
}

void FindHiddenItemsView::EnableCompletedFeatureContainer() const {
    played_->SetActive(false);
    featureCompleteContainer_->SetActive(true);
}

void FindHiddenItemsView::ShowBrooms(int amount) {
    if (std::exchange(shownBrooms_, amount) != amount) brooms_->Set(std::to_string(amount));
}

// After the run, won levels bring no brooms.
void FindHiddenItemsView::ShowNoBroomsLeft(bool isRunOver) const {
    message_->ShowMessage(isRunOver ? L::Get("That was your last broom")
                                    : L::Get("Win a level for the next broom"));
}
