// Shows a payment: the counter runs down, and some of the currency flies to what was bought. This
// doesn't change the inventory, so the caller must do that, before or after:
//
//   inventory.Consume(…);
//   co_yield factory.Create({…})->Run();  // not ::Run(…), which begins a frame later
#pragma once
#include "foundation/flows/flow.h"
#include "ui/views/stack/IView.h"

struct SpendItemAnimation {
    Ref<Node> targetTransform;  // what is bought
    Ref<IView> targetView;      // the view that contains it
    int cost = 0;
    std::string currencyId;
    bool alreadyAppliedToInventory = true;
    int currencyReward = 0;    // in this currency, granted in the same frame; the counter omits it
    bool blockWidget = false;  // the counter ignores updates afterwards
};

struct ISpendItemAnimationFlowFactory {
    virtual ~ISpendItemAnimationFlowFactory() = default;
    virtual std::shared_ptr<IFlow> Create(SpendItemAnimation animation) = 0;
};

struct ISpendItemAnimationFlowEvents {
    virtual ~ISpendItemAnimationFlowEvents() = default;
    Event<> SpendItemAnimationFlowStarted, SpendItemAnimationFlowEnded;
};
