// The chests next to the board, one for each tier.
#pragma once
#include "engine/node/named_call.h"
#include "foundation/events/event.h"
#include "foundation/values/curve.h"
#include "minigames/hiddenitems/FindHiddenItemsProgression.h"
#include "ui/views/widgets/AnimatedWidget.h"

class FindHiddenItemsAssetModel;
class Image;
class SimpleTooltipWidget;
struct IRewardIconFactory;

struct HiddenItemsRewardSpriteCollection {
    const Picture *Locked = nullptr, *Claimable = nullptr, *Claimed = nullptr;

    void Members(MemberList& m) {
        m("locked", Locked);
        m("claimable", Claimable);
        m("claimed", Claimed);
    }
};

struct HiddenItemsBounce {
    float scale = 1.25f, duration = 0.15f;
    Curve curve;

    void Members(MemberList& m) {
        m("scale", scale);
        m("duration", duration);
        m("curve", curve);
    }
};

class FindHiddenItemsRewardView : public AnimatedWidget {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Initialize(const FindHiddenItemsReward& reward,
                    const HiddenItemsRewardSpriteCollection& sprites, IRewardIconFactory& icons);
    void Show(FindHiddenItemsReward::ClaimState state);
    void AnimateBounce(const HiddenItemsBounce& bounce);

    Event<int> OpenButtonClicked;  // passes the tier, counted from 0
    const Ref<Node>& RewardFlyAwayPivot() const { return rewardFlyAwayPivot_; }
    const Ref<Node>& ChestTargetPivot() const { return chestTargetPivot_; }

private:
    using ClaimState = FindHiddenItemsReward::ClaimState;
    void SetTooltipRewards(const GameItemsPackage& items, IRewardIconFactory& icons) const;

    Ref<Node> openButton_, rewardFlyAwayPivot_, chestTargetPivot_, claimable_, checkmark_;
    Ref<Image> image_;
    Ref<SimpleTooltipWidget> tooltip_;
    NamedCall opens_;
    HiddenItemsRewardSpriteCollection sprites_;
    ClaimState state_ = ClaimState::Locked;
    int tierIndex_ = 0;
};

class FindHiddenItemsRewardsWidget : public Component {
public:
    void Members(MemberList& m) override;

    Event<int> ClaimPressed;

    int CountChests() const { return int(rewardSpriteCollection_.size()); }
    void Initialize(const std::vector<FindHiddenItemsReward>& rewards,
                    const FindHiddenItemsAssetModel& assets, IRewardIconFactory& icons);
    void UpdateRewards(const std::vector<FindHiddenItemsReward>& rewards) const;
    FindHiddenItemsRewardView* GetRewardView(int tierIndex) const;  // null if there is none
    void AnimateBounceReward(int tierIndex) const;

    float giveRewardsDelay = 0.5f;

private:
    Ref<Node> container_;
    HiddenItemsBounce bounce_;
    std::vector<HiddenItemsRewardSpriteCollection> rewardSpriteCollection_;
    std::vector<Ref<FindHiddenItemsRewardView>> rewardViews_;
    std::vector<Connection> clicks_;
};
