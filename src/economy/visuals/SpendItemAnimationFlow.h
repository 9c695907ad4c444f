/*
 * Declares the flow that animates spending, and the system that creates such flows. The system
 * owns the events and passes them to each flow together with the services, so listeners hear about
 * all flows in one place.
 */
#pragma once
#include "ISpendItemAnimationAssets.h"
#include "ISpendItemAnimationFlowFactory.h"
#include "InventoryWidget.h"

class RewardMoveEffect;
struct IInventoryManager;
struct IViewStack;

class SpendItemAnimationFlow : public IFlow,
                               public std::enable_shared_from_this<SpendItemAnimationFlow> {
public:
    // Copied into every flow, but it holds references, so the services and the system have to
    // outlive the flows.
    struct Services {
        IInventoryManager& inventory;
        IViewStack& viewStack;
        ISpendItemAnimationAssets& assets;
        ISpendItemAnimationFlowEvents& events;
    };

    SpendItemAnimationFlow(const Services& services, SpendItemAnimation animation)
        : services_(services), animation_(std::move(animation)) {}
    Routine Run() override;

private:
    // The numbers the counter shows before and after paying. start is end plus the cost.
    struct Count {
        int start, end;
    };
    InventoryWidget* FindWidget() const;
    Count GetCount() const;
    std::vector<Routine> CreateFlights(int count);
    static Routine CountDown(Ref<InventoryWidget> widget, Count count, float duration);
    void Leave();

    Services services_;
    SpendItemAnimation animation_;
    Ref<InventoryWidget> widget_;  // set while it counts down
    std::vector<Ref<RewardMoveEffect>> flying_;
};

class SpendItemAnimationFlowSystem : public ISpendItemAnimationFlowFactory {
public:
    SpendItemAnimationFlowSystem(IInventoryManager& inventory, IViewStack& viewStack,
                                 ISpendItemAnimationAssets& assets)
        : services_{inventory, viewStack, assets, spendItemAnimationFlowEvents} {}

    std::shared_ptr<IFlow> Create(SpendItemAnimation animation) override {
        // Has to be a shared pointer, because Run calls shared_from_this to keep the flow alive
        // while it runs.
        return std::make_shared<SpendItemAnimationFlow>(services_, std::move(animation));
    }

    ISpendItemAnimationFlowEvents spendItemAnimationFlowEvents;
    ISpendItemAnimationFlowFactory* spendItemAnimationFlowFactory = this;

private:
    SpendItemAnimationFlow::Services services_;
};
