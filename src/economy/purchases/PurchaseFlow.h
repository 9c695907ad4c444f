#pragma once
#include "IStore.h"

struct IProgressViewControllerFactory;

class PurchaseFlowFactory : public IPurchaseFlowFactory {
public:
    PurchaseFlowFactory(IStore& store, IProgressViewControllerFactory& progressViewControllers)
        : store_(store), progressViewControllers_(progressViewControllers) {}
    std::unique_ptr<IPurchaseFlow> CreatePurchaseFlow() override;
    bool IsAnyRunning() const { return running_ > 0; }

private:
    struct PurchaseFlow;
    Routine DoPurchase(PurchaseSession session, EnumeratorResult<StorePurchaseResult> result);

    IStore& store_;
    IProgressViewControllerFactory& progressViewControllers_;
    int running_ = 0;
};
