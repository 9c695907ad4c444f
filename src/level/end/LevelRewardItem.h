// One reward for winning a level: an icon and an amount. If it was multiplied, a badge flies to the
// amount, which then shows the total.
#pragma once
#include "LevelRewardItemColorSet.h"
#include "engine/canvas/text.h"
#include "engine/motion/particles.h"
#include "foundation/fibers/fiber.h"

class RewardIcon;
struct IUnlimitedItemsService;

class LevelRewardItem : public Component {
public:
    struct Amounts {
        int fullAddedAmount = 0;
        int addedAmountPreMultiplier = 0;
        int multiplier = 1;
        bool useSpecialColor = false;  // a feature has changed the amount
    };

    void Members(MemberList& m) override;
    void OnUpdate() override { multiplierAnimationFiber_.Step(); }
    void OnDestroyed() override { multiplierAnimationFiber_.Terminate(); }

    void Setup(const IUnlimitedItemsService& unlimitedItems, std::string item,
               const Amounts& amounts);
    Routine AnimateMultiplier();  // runs to its end even if the caller doesn't wait

    const std::string& ItemId() const { return itemId_; }
    Vector3 WorldPositionForEffects() const { return pivotForEffects_->WorldPosition(); }
    void SetParticlesActiveState(bool active);
    void SetAmountActiveState(bool active);

private:
    std::string AmountText(int amount) const;
    static Routine AnimateBadge(Ref<LevelRewardItem> item);
    void PlaceBadge(float part) const;
    void ShowFullAmount();

    Ref<RewardIcon> icon_;
    Ref<Node> pivotForEffects_;
    Ref<Particles> particles_;
    LevelRewardItemColorSet baseColorSet_, multiplierColorSet_, specialMultiplierColorSet_;

    Ref<Node> multiplierPivot_, animateMultiplierFrom_, animateMultiplierTo_;
    Ref<Text> multiplierLabel_;
    float multiplierAnimationDuration_ = 0;
    Curve multiplierAnimationCurve_, multiplierScaleCurve_;
    Ref<Particles> multiplierEffect_;
    Ref<Node> scaleImpactPivot_;
    Curve amountImpactScaleCurve_;
    float amountImpactScaleDuration_ = 0;

    std::string itemId_;
    Amounts amounts_;
    bool isUnlimited_ = false;  // its amount is a time in seconds
    Fiber multiplierAnimationFiber_{FiberBucket::Manual};
};
