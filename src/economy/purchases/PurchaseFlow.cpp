/*
 * Runs purchases behind a waiting view. A flow only forwards to its factory, which counts the
 * running purchases and must outlive them.
 */
#include "PurchaseFlow.h"

#include "IProgressViewController.h"
#include "Store.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber_helper.h"

static constexpr float MIN_AMOUNT_OF_PROGRESS_VIEW_TIME = 0.5f;

struct PurchaseFlowFactory::PurchaseFlow : IPurchaseFlow {
    explicit PurchaseFlow(PurchaseFlowFactory& maker) : factory(maker) {}
    Routine DoPurchase(PurchaseSession session,
                       EnumeratorResult<StorePurchaseResult> result) override {
        return factory.DoPurchase(std::move(session), result);
    }
    PurchaseFlowFactory& factory;
};

std::unique_ptr<IPurchaseFlow> PurchaseFlowFactory::CreatePurchaseFlow() {
    return std::make_unique<PurchaseFlow>(*this);
}

Routine PurchaseFlowFactory::DoPurchase(PurchaseSession session,
                                        EnumeratorResult<StorePurchaseResult> result) {
    // Tested before anything is shown or counted, so a second purchase fails without a view.
    if (store_.IsSessionActive()) {
        result.value = Store::AlreadyInProgress();
        co_return;
    }
    const std::shared_ptr box = progressViewControllers_.CreateProgressViewController();
    ++running_;
    // Set up before the view is shown, so that the count and the view are cleaned up however the
    // routine ends. The handler shares ownership of box.
    co_yield OnExit([this, box] {
        --running_;
        box->CloseView();
    });
    box->ShowView();
    // Comes before the purchase and adds to it: if the store takes 2 seconds, the view stays for
    // about 2.5.
    co_yield FiberHelper::Wait(MIN_AMOUNT_OF_PROGRESS_VIEW_TIME);
    co_yield store_.Purchase(std::move(session), result);
}
