#include "MainContinueFlow.h"

#include "OutOfMovesViewController.h"
#include "board/play/IGameboardFacade.h"
#include "economy/items/IInventoryManager.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "level/metrics/ILevelMetricsReader.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionData.h"

// ---------------------------------------------------------------- paying
bool ContinueResolver::TryPay(const IContinueCostProvider& price) {
    if (inventoryManager_.GetAmount(price.CostCurrency()) < price.Cost()) return false;
    inventoryManager_.Consume(price.CostCurrency(), price.Cost(), "continue");
    return true;
}

Routine ContinueResolver::TryContinue(EnumeratorResult<bool> continueIsPossible,
                                      const IContinueCostProvider& costProvider) {
    return PayOrOpenShop(std::move(continueIsPossible), &costProvider);
}

Routine ContinueResolver::PayOrOpenShop(EnumeratorResult<bool> continueIsPossible,
                                        const IContinueCostProvider* price) {
    continueIsPossible.value = TryPay(*price);
    if (continueIsPossible) co_return;
    const std::shared_ptr<IFlow> shop = shopViewFlowFactory_.CreateFlow(price->Cost());
    co_yield shop->Run();
    continueIsPossible.value = TryPay(*price);
}

// ---------------------------------------------------------------- the flow
static Routine RunOffer(std::unique_ptr<OutOfMovesViewController> offer,
                        ILevelSessionDataWriter* data, EnumeratorResult<ContinueResult> result) {
    co_yield offer->Run(data->Context(), *data->GetCustomData<ILevelMetricsReader>(),
                        *data->GetCustomData<GameboardGetter>()->gameboard.Visuals(), result);
}

Routine MainContinueFlow::Run(ILevelSessionDataWriter& dataWriter, ILevelAttemptViewController&,
                              EnumeratorResult<ContinueResult> canContinue) {
    return RunOffer(std::make_unique<OutOfMovesViewController>(services_), &dataWriter,
                    std::move(canContinue));
}

bool MainContinueFlowFactory::SupportsContext(const LevelPlayingContext& context) const {
    return FlowContextMatching::IsMainFlow(context);
}
