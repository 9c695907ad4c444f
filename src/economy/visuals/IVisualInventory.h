// The amounts on screen, which may lag behind the real ones while items fly in. The game only has
// an empty implementation, VisualInventory.h: all amounts are 0, and no event is raised.
#pragma once
#include "economy/items/IInventoryService.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/vector.h"

#include <functional>
#include <memory>

class Node;
struct IInventoryItemTransaction;
struct IRewardAreaModel;

// Animates changes of the inventory, starting from the place where they happened.
struct IInventoryItemAnimator {
    using AmountChanged = std::function<void(int amount)>;
    using ButtonImpactAnimator = std::function<void()>;
    using StartPoint = std::function<Vector3(const std::string& item)>;

    virtual ~IInventoryItemAnimator() = default;
    Event<Node&> ItemCreated, ItemDestroyed;

    virtual Routine Animate(Vector3 startPoint) = 0;
    virtual Routine Animate(StartPoint startPoint) = 0;
    virtual Routine AnimateInventoryItem(Vector3 startPoint, std::string item, int startAmount,
                                         int endAmount, AmountChanged amountChanged) = 0;

    virtual void AddItemChangeAnimation(const ItemChangeInfo& changeInfo,
                                        AmountChanged amountChanged) = 0;
    virtual void AddAnimatingItem(const std::string& item, int changeByAmount) = 0;
    virtual void AddAnimatingItem(const std::string& item, int startAmount, int endAmount,
                                  ButtonImpactAnimator impact = {}) = 0;
    virtual void RemoveAnimationsOfType(const std::string& item) = 0;

    virtual void ShouldDisableInput(bool disable) = 0;
    virtual void SetReverseAnimation(bool reverse) = 0;
    virtual void OverrideAmountChangeThreshold(float threshold) = 0;
    virtual void InterruptAnimation() = 0;
};

struct IVisualInventory {
    using ItemPositions = std::function<Vector3(const std::string& item)>;
    using Filter = std::function<bool(const std::string& item)>;
    using Animator = std::unique_ptr<IInventoryItemAnimator>;

    virtual ~IVisualInventory() = default;
    Event<const std::string&> VisualInventoryChanged;
    Event<const std::string&, int, int> AnimationStarted, AnimationEnded;  // item, from, to

    virtual int GetVisualAmount(const std::string& item) const = 0;
    virtual void SetVisualAmount(const std::string& item, int amount) = 0;
    virtual IRewardAreaModel* RewardAreaModel() const = 0;  // or null

    virtual Routine Animate(IInventoryItemTransaction& transaction, ItemPositions positions) = 0;
    virtual Routine AnimateDeltaValues(IInventoryItemTransaction& transaction,
                                       ItemPositions positions) = 0;
    virtual Animator CreateAnimator(Filter filter = {}, Animator customAnimator = {}) = 0;
    virtual Animator CreateAnimatorWithoutStarting(Filter filter = {}) = 0;

    virtual void PauseUpdates() = 0;
    virtual void UnpauseUpdates() = 0;
    virtual void TriggerAnimationStarted(const std::string& item, int startAmount,
                                         int endAmount) = 0;
    virtual void TriggerAnimationEnded(const std::string& item, int startAmount, int endAmount) = 0;
};
