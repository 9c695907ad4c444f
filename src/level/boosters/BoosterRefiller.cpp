#include "BoosterRefiller.h"

#include "economy/items/IInventoryService.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "level/start/IBoosterModel.h"
#include "level/start/IBoostersCostProvider.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

namespace {
// Coins and boosters change in one frame, so no save has one without the other. Counters keep the
// old amounts until the boosters have flown to them.
std::shared_ptr<IFlow> Buy(const BoosterRefillServices& s, const std::string& boosterId, int cost) {
    const int amount = s.costProvider.PurchaseAmount();
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage.items = {{{"Inventory", boosterId}, amount}};
    const auto reward = s.visualRewardFactory.CreateVisualReward(package);
    reward->viewSetup.showTargets = false;  // they would cover the level's goals
    const auto rewards = s.rewardFlowFactory.CreateAutoOpenFlow(reward);
    s.inventoryService.Consume(s.costProvider.PurchaseCurrency(), cost, "boosterPurchase");
    s.inventoryService.Add(boosterId, amount, "boosterPurchase");
    if (auto* const notified = dynamic_cast<INotifiedFlow*>(rewards.get())) notified->Enter({});
    return rewards;
}

Routine CloseRewardView(Ref<BoosterRefillRewardView> view, IViewPresentation* presentation) {
    if (view) co_yield view->RemoveIcon();
    if (view) presentation->CloseAndDestroyView(*view, Animate::Yes);
}

Routine ShowPurchase(BoosterRefillServices s, Ref<BoosterRefillView> view,
                     const IBoosterDefinition* booster, std::shared_ptr<IFlow> rewards) {
    if (view) co_yield view->AnimatePayForBooster();
    const Ref<BoosterRefillRewardView> rewardView =
        CreateView<BoosterRefillRewardView>(BoosterRefillRewardView::path);
    co_yield CloseAtExit(s.viewPresentation, rewardView, Animate::No);
    rewardView->Initialize(*booster);
    s.viewPresentation.ShowView(*rewardView);
    if (view) {
        view->HideIcon();
        s.viewPresentation.CloseAndDestroyView(*view, Animate::Yes);
    }
    co_yield FiberHelper::RunParallel(
        {RunFlow(std::move(rewards)), CloseRewardView(rewardView, &s.viewPresentation)});
}
}  // namespace

Routine BoosterRefiller::TryAndRefill(IBoosterDefinition& boosterToRefill,
                                      std::function<void(const RefillData&)> onDone) {
    return Run(services_, &boosterToRefill, std::move(onDone));
}

Routine BoosterRefiller::Run(BoosterRefillServices s, IBoosterDefinition* booster,
                             std::function<void(const RefillData&)> onDone) {
    const std::string boosterId = booster->MetaData().id;
    const int cost = s.costProvider.GetCost(boosterId);
    const Ref<BoosterRefillView> view = CreateView<BoosterRefillView>(BoosterRefillView::path);
    co_yield CloseAtExit(s.viewPresentation, view);
    view->Initialize(*booster, s.costProvider.PurchaseAmount(), cost,
                     s.costProvider.PurchaseCurrency(), s.animationFlowFactory);
    s.viewPresentation.ShowView(*view);
    std::shared_ptr<IFlow> rewards;
    while (!rewards) {
        const EnumeratorResult<bool> refills;
        co_yield view->ListenToRefillInput(refills);
        if (!refills) break;
        if (s.inventoryService.GetAmount(s.costProvider.PurchaseCurrency()) >= cost) {
            rewards = Buy(s, boosterId, cost);
        } else {
            const std::shared_ptr<IFlow> shop = s.shopViewFlowFactory.CreateFlow(cost);
            co_yield shop->Run();
        }
    }
    if (rewards)
        co_yield ShowPurchase(s, view, booster, rewards);
    else if (view)
        s.viewPresentation.CloseAndDestroyView(*view, Animate::Yes);
    if (onDone) onDone({rewards != nullptr, booster});
}
