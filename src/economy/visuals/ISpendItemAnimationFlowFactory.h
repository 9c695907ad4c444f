// Shows a payment: the counter runs down, and some of the currency flies to what was bought. Who
// pays does so through the inventory, before or after:
//
//   inventory.Consume(…);
//   co_yield factory.Create({…})->Run();  // not ::Run(…), which begins a frame later
#pragma once
#include "foundation/flows/flow.h"
#include "ui/views/stack/IView.h"

struct SpendItemAnimation {
    Ref<Node> targetTransform;  // what is bought …
    Ref<IView> targetView;      // … and the view it stands in
    int cost = 0;
    std::string currencyId;
    bool alreadyAppliedToInventory = true;
    int currencyReward = 0;    // of the same currency, given in the same step: isn't counted
    bool blockWidget = false;  // the counter then stays as it is at the end
};

struct ISpendItemAnimationFlowFactory {
    virtual ~ISpendItemAnimationFlowFactory() = default;
    virtual std::shared_ptr<IFlow> Create(SpendItemAnimation animation) = 0;
};

struct ISpendItemAnimationFlowEvents {
    virtual ~ISpendItemAnimationFlowEvents() = default;
    Event<> SpendItemAnimationFlowStarted, SpendItemAnimationFlowEnded;
};
