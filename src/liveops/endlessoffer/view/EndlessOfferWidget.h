// One box in the row: its contents, its price, and a lock unless it can be taken.
#pragma once
#include "economy/grants/GameItemId.h"
#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/elements/ElementAnimations.h"

class GameItemRewardInstantiator;
class RewardPackageWidget;

struct EndlessOfferWidgetData {
    int Progress = -1;  // its position in the row, from 0
    std::string PriceText;
    bool IsPaidWithCoins = false;
    GameItemsPackage Rewards;
    int RewardChest = 0;  // the PresentStyle of the parcel that's shown for many rewards
    bool CanClaim = false;
};

class EndlessOfferWidgetButton : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override;
    void OnDestroyed() override;

    void UpdateVisuals(bool canClaim);
    void ShowUnlockAnimation();  // the box is about to become the first
    Routine AnimateButton();     // the box has been taken

private:
    void ResetState();
    void InvokePressedLocked();
    Routine Unlock();
    Routine Warn();

    Ref<Node> lockedButtonPivot_, buttonPivot_, lockWarningPivot_, checkbox_;
    Ref<ClipPlayer> lock_;
    std::string idleAnimationName_, pressedAnimationName_, unlockAnimationName_;
    NamedCall lockOpens_;
    Ref<CanvasGroupAlphaAnimator> darkOverlayFadeAnimator_;
    Curve buttonScaleAnimationCurve_;
    float lockWarningAnimationDuration_ = 0, buttonScaleAnimationDuration_ = 0;  // seconds
    float unlockAnimationDelay_ = 0;
    bool hasAnimatedThisUpdate_ = false;  // the lock is open
    Fiber unlockFiber_{FiberBucket::Manual}, warningFiber_{FiberBucket::Manual};
};

class EndlessOfferWidget : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override { shimmerFiber_.Step(); }
    void OnDestroyed() override { shimmerFiber_.Terminate(); }

    Event<> ClaimWidget;  // only raised if the box can be taken

    void UpdateVisuals(EndlessOfferWidgetData data);
    void InvokeWidgetPressed() {
        if (cachedData_.CanClaim) ClaimWidget.Raise();
    }
    bool CanClaim() const { return cachedData_.CanClaim; }
    Node& RewardPosition() const { return *rewardAnimationPivot_; }
    EndlessOfferWidgetButton& Button() const { return *widgetButton_; }

    Routine PlayClaimedRewardAnimation();
    Routine FadeOut();
    Routine FadeIn();

private:
    void ShowRewards();
    Routine Shimmer();

    int maxDisplayedRewards_ = 3;  // boxes with more show a parcel
    std::vector<Ref<Text>> prices_;
    std::vector<Ref<Node>> coins_;
    Ref<Node> rewardsPivot_, rewardAnimationPivot_, infoIconPivot_;
    Ref<RewardPackageWidget> rewardPackageWidget_;
    Ref<EndlessOfferWidgetButton> widgetButton_;
    Ref<GameItemRewardInstantiator> rewardInstantiator_;
    std::vector<Ref<CanvasGroupAlphaAnimator>> shimmerCanvasAnimators_;
    Ref<CanvasGroupAlphaAnimator> fadeAnimator_;
    Curve scaleAnimationCurve_;
    float scaleAnimationDuration_ = 0;

    EndlessOfferWidgetData cachedData_;
    Fiber shimmerFiber_{FiberBucket::Manual};
};
