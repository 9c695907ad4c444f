#include "FindHiddenItemsRewardsWidget.h"

#include "FindHiddenItemsAssets.h"
#include "engine/canvas/image.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "rewards/core/IRewardIconFactory.h"
#include "ui/views/widgets/SimpleTooltipWidget.h"

// ---------------------------------------------------------------- a chest
void FindHiddenItemsRewardView::Members(MemberList& m) {
    m("openButton", openButton_);
    m("image", image_);
    m("rewardFlyAwayPivot", rewardFlyAwayPivot_, "Its contents fly up from here");
    m("chestTargetPivot", chestTargetPivot_, "The chest of a cleared board lands here");
    m("tooltip", tooltip_);
    m("claimable", claimable_, "Shown while it can be opened");
    m("checkmark", checkmark_);
    m("opens", opens_);
}

void FindHiddenItemsRewardView::Actions(ActionList& a) {
    a("InvokeOpenButtonClick", [this] { OpenButtonClicked.Raise(tierIndex_); });
    a("InvokeChestClicked", [this] {
        if (state_ != ClaimState::Claimed) tooltip_->Show();
    });
}

void FindHiddenItemsRewardView::Initialize(const FindHiddenItemsReward& reward,
                                           const HiddenItemsRewardSpriteCollection& sprites,
                                           IRewardIconFactory& icons) {
    sprites_ = sprites;
    tierIndex_ = reward.TierIndex;
    openButton_->name = Format("Open{0}", tierIndex_ + 1);
    SetTooltipRewards(reward.Items, icons);
    state_ = reward.Availability;
    Show(state_);
}

void FindHiddenItemsRewardView::SetTooltipRewards(const GameItemsPackage& items,
                                                  IRewardIconFactory& icons) const {
    constexpr std::size_t many = 5;
    Node& content = tooltip_->ContentRoot();
    for (const GameItemAmount& item : items.items)
        if (auto icon = icons.TryCreateIcon(RewardIconContext::Tooltip, item))
            content.Add(std::move(icon)).SetLayerRecursively(content.layer);
    if (items.items.size() >= many) tooltip_->Owner().position.y = -50;
}

void FindHiddenItemsRewardView::Show(ClaimState state) {
    using enum ClaimState;
    if (state == Claimed && state_ == Claimable) opens_.Run(Owner());
    state_ = state;
    openButton_->SetActive(state == Claimable);
    claimable_->SetActive(state == Claimable);
    checkmark_->SetActive(state == Claimed);
    image_->picture = state == Locked      ? sprites_.Locked
                      : state == Claimable ? sprites_.Claimable
                                           : sprites_.Claimed;
}

void FindHiddenItemsRewardView::AnimateBounce(const HiddenItemsBounce& bounce) {
    const auto scale = [this, &bounce](float from, float to) {
        return FiberAnimation::Animate(bounce.duration, bounce.curve, [this, from, to](float part) {
            const float now = from + (to - from) * part;
            Owner().scale = {now, now, 1};
        });
    };
    animationFiber_.Start(
        FiberHelper::RunSerial({scale(Owner().scale.x, bounce.scale), scale(bounce.scale, 1)}));
}

// ---------------------------------------------------------------- the column
void FindHiddenItemsRewardsWidget::Members(MemberList& m) {
    m("container", container_);
    m("giveRewardsDelay", giveRewardsDelay);
    m("chests", rewardSpriteCollection_, "One for each tier");
    m("bounce", bounce_);
}

void FindHiddenItemsRewardsWidget::Initialize(const std::vector<FindHiddenItemsReward>& rewards,
                                              const FindHiddenItemsAssetModel& assets,
                                              IRewardIconFactory& icons) {
    for (const FindHiddenItemsReward& reward : rewards) {
        if (reward.TierIndex >= CountChests()) return;
        FindHiddenItemsRewardView& view = assets.CreateRewardView(*container_);
        view.Initialize(reward, rewardSpriteCollection_[std::size_t(reward.TierIndex)], icons);
        clicks_.push_back(
            view.OpenButtonClicked.Connect([this](int tier) { ClaimPressed.Raise(tier); }));
        rewardViews_.emplace_back(view);
    }
}

void FindHiddenItemsRewardsWidget::UpdateRewards(
    const std::vector<FindHiddenItemsReward>& rewards) const {
    for (const FindHiddenItemsReward& reward : rewards)
        if (auto* const view = GetRewardView(reward.TierIndex)) view->Show(reward.Availability);
}

FindHiddenItemsRewardView* FindHiddenItemsRewardsWidget::GetRewardView(int tierIndex) const {
    const auto index = std::size_t(tierIndex);
    return index < rewardViews_.size() ? rewardViews_[index].Get() : nullptr;
}

void FindHiddenItemsRewardsWidget::AnimateBounceReward(int tierIndex) const {
    if (auto* const view = GetRewardView(tierIndex)) view->AnimateBounce(bounce_);
}
