// A season's reward as a card: claimable, locked or claimed. A press only raises an event, so the
// card never claims anything itself.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/motion/figure.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "liveops/seasonpass/ISeasonPassRewards.h"

#include <optional>

class Button;
class Image;
class RewardCategoryWidget;
class RewardPackageWidget;
class SimpleTooltipWidget;
class Text;
struct IRewardFlowFactory;
struct IRewardIconFactory;
struct ISeasonPassPurchaser;
struct IVisualRewardFactory;
struct RewardPackage;
struct VisualReward;

enum class LockSkeldaIconAnimations { Idle, Pressed, Unlock };

class LockSkeldaIcon : public Component {
public:
    void Members(MemberList& m) override;
    void SetAnimationState(LockSkeldaIconAnimations newState) const;  // also shows the lock
    void HideLock() const { lockPivot_->SetActive(false); }

private:
    Ref<Figure> lockSkeleton_;
    Ref<Node> lockPivot_;
    std::string idleAnimationName_, pressedAnimationName_, unlockAnimationName_;
};

struct SeasonPassCardServices {
    IRewardFlowFactory& rewardFlowFactory;
    IVisualRewardFactory& visualRewardFactory;
    IRewardIconFactory& rewardIconFactory;
    const ISeasonPassPurchaser& purchaser;
};

// Explains why a reward can't be claimed, and shows the contents of a package with several items.
class SeasonPassCardTooltip : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Inject(SeasonPassCardServices& services) { services_ = &services; }

    void UpdateTooltip(const SeasonPassRewardState& rewardState);
    void Show() const;  // also shakes the lock if the reward is locked
    void AnimateLock() const;

private:
    std::string TextFor(const SeasonPassRewardState& rewardState) const;
    void ShowItems(const GameItemsPackage& package) const;

    std::string activatePassRewardText_, lockedRewardText_, alreadyClaimedRewardText_;
    Ref<SimpleTooltipWidget> bubble_;
    Ref<LockSkeldaIcon> lockSkeldaIcon_;  // may be null
    Ref<Text> tooltipText_;
    Ref<Node> layoutGroup_;
    SeasonPassCardServices* services_ = nullptr;
    std::optional<SeasonPassRewardState> cachedRewardState_;
};

class SeasonPassRewardCard : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override { animationFiber_.Step(); }
    void OnDisabled() override;
    void OnDestroyed() override;
    void Inject(SeasonPassCardServices& services) { services_ = &services; }

    // Animates what has changed since the last call.
    void UpdateVisuals(SeasonPassRewardState rewardState);

    Event<const SeasonPassRewardIdentifier&> OnClaimButtonPressed;

private:
    void ClaimReward();
    void ShowTooltip() const;
    void ShowPackage() const;
    void ShowCurrentState() const;
    std::string GetRewardCategory() const;

    Routine AnimateClaim();
    std::shared_ptr<VisualReward> CreateVisualReward(
        std::shared_ptr<const RewardPackage> package) const;
    Routine ShrinkButton() const;
    Routine Darken() const;
    static Routine GrowCheckmark(Ref<Node> checkmark, Curve curve, float duration);

    Ref<RewardPackageWidget> rewardPackageWidget_;
    Ref<Button> claimButton_;
    Ref<LockSkeldaIcon> lockSkeldaIcon_;
    Ref<Node> claimedVisuals_, defaultVisuals_, rewardAnimationPivot_;
    Ref<Image> darkOverlay_;
    Ref<SeasonPassCardTooltip> cardTooltip_;
    Ref<RewardCategoryWidget> rewardCategoryWidget_;
    Curve animationCurve_;
    float animationDuration_ = 0;

    SeasonPassCardServices* services_ = nullptr;
    std::optional<SeasonPassRewardState> rewardState_, previousRewardState_;
    std::shared_ptr<VisualReward> display_;  // created before the items are granted
    Fiber animationFiber_{FiberBucket::Manual};
};
