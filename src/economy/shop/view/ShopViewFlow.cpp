#include "ShopViewFlow.h"

#include "economy/items/IInventoryManager.h"
#include "economy/purchases/IStore.h"
#include "economy/shop/IShop.h"
#include "economy/store/IProducts.h"
#include "economy/store/PurchaseResults.h"
#include "engine/motion/scene_object_animations.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"

// ---------------------------------------------------------------- the visit
Routine ShopViewFlow::Run() {
    const auto self = shared_from_this();
    if (!views_.products.HasStoreReadyProducts()) {
        const EnumeratorResult<bool> updated;
        co_yield WaitForUpdatedStore(updated);
        if (!updated) {
            co_yield ShopErrorViewController::Run(views_.viewPresentation);
            co_return;
        }
    }
    // Ignores further presses while a purchase is running.
    const Connection buys = shopViewController_.BuyPressed.Connect(
        [this](const std::shared_ptr<const Purchase>& purchase) {
            if (shopPurchaseFiber_.IsTerminated()) shopPurchaseFiber_.Start(Buy(purchase));
        });
    co_yield shopViewController_.Run();
    while (!shopPurchaseFiber_.IsTerminated()) co_yield NextStep;
}

static Routine Show(std::shared_ptr<ShopSpinnerViewController> spinner) { co_yield spinner->Run(); }

Routine ShopViewFlow::WaitForUpdatedStore(EnumeratorResult<bool> updated) {
    const auto spinner = std::make_shared<ShopSpinnerViewController>(views_.viewPresentation);
    FiberCtrl::Pool().Run(Show(spinner));
    co_yield OnExit([spinner] { spinner->CloseView(); });
    const EnumeratorResult<StoreResult> result;
    co_yield services_.store.UpdateStoreProducts(result);
    updated.value = result.value.Succeeded;
    co_yield FiberHelper::Wait(1);
}

// ---------------------------------------------------------------- a purchase
bool ShopViewFlow::CoversNeededCoins(const Purchase& purchase) const {
    return coinsNeeded_ > 0 && services_.inventoryManager.Coins() >= coinsNeeded_ &&
           purchase.Rewards.items.size() == 1;
}

Routine ShopViewFlow::Buy(std::shared_ptr<const Purchase> purchase) {
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage = purchase->Rewards;
    const auto reward = services_.visualRewardFactory.CreateVisualReward(package);
    reward->viewSetup.blurBackground = true;  // otherwise packs and prices would show through
    const EnumeratorResult<PurchaseResult> result;
    co_yield services_.shop.Purchase(*purchase, "Shop", result);
    if (!result.value.Success) co_return;
    if (CoversNeededCoins(*purchase)) shopViewController_.Close();
    const auto flow = services_.rewardFlowFactory.CreateAutoOpenClaimFlow(reward);
    co_yield flow->Run();
}

// ---------------------------------------------------------------- ways to open it
ClientShopSystem::ClientShopSystem(const ShopViewServices& views,
                                   const ShopSellingServices& selling,
                                   ISceneObjectAnimationPlayerFactory& players)
    : views_(views),
      selling_(selling),
      player_(std::make_unique<AutonomousAnimationPlayer>(players.CreatePlayer())) {}

ClientShopSystem::~ClientShopSystem() = default;

std::shared_ptr<IFlow> ClientShopSystem::CreateFlow(int coinsNeeded) {
    return std::make_shared<ShopViewFlow>(coinsNeeded, views_, selling_, *player_);
}

void CoinButtonController::InitializeComponent(CoinButton& button) {
    clicked_[&button] = button.Clicked.Connect([this] {
        if (!flowStack_.IsFlowInStack<ShopViewFlow>())
            flowStack_.Push(shopViewFlowFactory_.CreateFlow(0));
    });
}
