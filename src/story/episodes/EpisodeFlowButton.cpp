#include "EpisodeFlowButton.h"

#include "foundation/records/members.h"
#include "ui/views/widgets/ISimpleTooltipWidget.h"

void EpisodeFlowButton::Members(MemberList& m) {
    m("lockedState", lockedState_);
    m("unlockedState", unlockedState_);
    m("tooltip", tooltip_);
}

void EpisodeFlowButton::Actions(ActionList& a) {
    a("InvokeClicked", [this] { InvokeClicked(); });
}

void EpisodeFlowButton::SetUnlocked(bool isUnlocked) {
    isUnlocked_ = isUnlocked;
    unlockedState_->SetActive(isUnlocked);
    lockedState_->SetActive(!isUnlocked);
}

void EpisodeFlowButton::InvokeClicked() {
    if (isUnlocked_)
        Clicked.Raise();
    else if (tooltip_)
        tooltip_->Show();
}
