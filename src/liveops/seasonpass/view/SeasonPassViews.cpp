#include "SeasonPassViews.h"

#include "SeasonPassCards.h"

void SeasonPassReminderView::Members(MemberList& m) {
    m("rewardCard", rewardCard_);
    m("grid", gridLayout_);
}

void SeasonPassReminderView::UpdateVisuals(
    const std::vector<SeasonPassRewardState>& unlockableRewards) const {
    for (const SeasonPassRewardState& reward : unlockableRewards) {
        Node& card = *rewardCard_.Copy(*gridLayout_);
        card.SetLayerRecursively(gridLayout_->layer);
        card.Find<SeasonPassRewardCard>()->UpdateVisuals(reward);
    }
}
