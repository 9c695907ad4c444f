// Shows nothing and never waits, because the counters of rewards count up by themselves.
#pragma once
#include "IVisualInventory.h"

// Stands in wherever an animator is expected. Its routines finish at once, and the AmountChanged
// callbacks are never called, so no caller may wait for one.
struct InventoryItemAnimatorMock : IInventoryItemAnimator {
    Routine Animate(Vector3) override { co_return; }
    Routine Animate(StartPoint) override { co_return; }
    Routine AnimateInventoryItem(Vector3, std::string, int, int, AmountChanged) override {
        co_return;
    }

    void AddItemChangeAnimation(const ItemChangeInfo&, AmountChanged) override {}
    void AddAnimatingItem(const std::string&, int) override {}
    void AddAnimatingItem(const std::string&, int, int, ButtonImpactAnimator) override {}
    void RemoveAnimationsOfType(const std::string&) override {}

    void ShouldDisableInput(bool) override {}
    void SetReverseAnimation(bool) override {}
    void OverrideAmountChangeThreshold(float) override {}
    void InterruptAnimation() override {}
};

// Keeps no amounts: GetVisualAmount gives 0 whatever was set before, so it can't be used to read
// what a counter shows.
struct VisualInventory : IVisualInventory {
    int GetVisualAmount(const std::string&) const override { return 0; }
    void SetVisualAmount(const std::string&, int) override {}
    // Callers have to expect null here.
    IRewardAreaModel* RewardAreaModel() const override { return nullptr; }

    Routine Animate(IInventoryItemTransaction&, ItemPositions) override { return DoNothing(); }
    Routine AnimateDeltaValues(IInventoryItemTransaction&, ItemPositions) override {
        return DoNothing();
    }
    // Ignores the filter and the animator passed in, and always returns a new mock.
    Animator CreateAnimator(Filter, Animator) override {
        return std::make_unique<InventoryItemAnimatorMock>();
    }
    // The mock has nothing to start, so both ways of creating it come to the same.
    Animator CreateAnimatorWithoutStarting(Filter) override { return CreateAnimator({}, {}); }

    void PauseUpdates() override {}
    void UnpauseUpdates() override {}
    void TriggerAnimationStarted(const std::string&, int, int) override {}
    void TriggerAnimationEnded(const std::string&, int, int) override {}

private:
    // Gives the two Animate methods a routine that ends without a single step.
    static Routine DoNothing() { co_return; }
};
