// More widgets that items fly to, besides the counters of the inventory.
#pragma once
#include "economy/items/InventoryItem.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "mainflow/IRewardWidget.h"
#include "rewards/effects/IRewardEffectTransformInfo.h"

// Accepts every item that isn't in ignoreInventoryIds, and shows no amount. Items fly to the first
// widget in their view that accepts them, so put this one after the counters, or add their items to
// ignoreInventoryIds. It slides onto the screen while something flies to it.
class AllRewardsWidgetWithNoAmount : public Component, public IRewardWidget, public IImpactEffect {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void OnDestroyed() override;

    Node& GetNode() override { return Owner(); }
    Node& CollectPosition() override { return *collectPosition_; }
    void SetAmount(int) override {}
    bool SupportsId(std::string_view itemId) const override;
    void VisualItemWillMoveToCollectPosition(Node& item) override;
    void VisualItemHasMovedToPosition(Node& item) override;
    void TriggerImpactEffect() override;

private:
    void LeaveIfAllHaveArrived();
    static Routine AnimateCollectVisualsIn(Ref<AllRewardsWidgetWithNoAmount> widget);
    static Routine AnimateCollectVisualsOut(Ref<AllRewardsWidgetWithNoAmount> widget);

    Ref<Node> collectPosition_;
    std::vector<std::string> ignoreInventoryIds_;
    Ref<Node> visualCollectPivot_;    // the part that slides in and out
    Ref<Node> visualCollectPivotIn_;  // where it slides to
    float animateVisualCollectPivotDuration_ = 0, delayBeforeAnimatingOut_ = 0;
    Curve animateVisualCollectPivotCurve_;
    float impactScaleDuration_ = 0;
    Curve impactScaleCurve_;

    std::vector<Ref<Node>> itemsOnTheirWay_;
    bool isAnimatedIn_ = false;
    Fiber animateMoveFiber_{FiberBucket::Manual}, animateImpactFiber_{FiberBucket::Manual};
};

// For the points of the Golden Thimble, the tournament after the end of the story.
class RewardsWidgetForAttemptEocTokens : public Component, public IRewardWidget {
public:
    void Members(MemberList& m) override;

    Node& GetNode() override { return Owner(); }
    Node& CollectPosition() override { return *collectPosition_; }
    void SetAmount(int) override {}
    bool SupportsId(std::string_view itemId) const override {
        return itemId == "AttemptTournamentPoint";
    }
    void VisualItemWillMoveToCollectPosition(Node&) override {}
    void VisualItemHasMovedToPosition(Node&) override {}

private:
    Ref<Node> collectPosition_;
};
