// A visit to the shop, from connecting to the store to the last reward. Push it onto the flow
// stack, or run it within a routine that needs coins.
#pragma once
#include "ShopViewControllers.h"
#include "ShopViews.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "economy/shop/IShopViewFlowFactory.h"
#include "foundation/fibers/enumerator_result.h"

#include <map>

struct IInventoryManager;
struct IRewardFlowFactory;
struct ISceneObjectAnimationPlayerFactory;
struct IShop;
struct IStore;
struct IVisualRewardFactory;

struct ShopSellingServices {
    IStore& store;
    IShop& shop;
    IRewardFlowFactory& rewardFlowFactory;
    IVisualRewardFactory& visualRewardFactory;
    IInventoryManager& inventoryManager;
};

class ShopViewFlow : public IFlow, public std::enable_shared_from_this<ShopViewFlow> {
public:
    ShopViewFlow(int coinsNeeded, const ShopViewServices& views, const ShopSellingServices& selling,
                 ISceneObjectAnimationPlayer& player)
        : coinsNeeded_(coinsNeeded),
          views_(views),
          services_(selling),
          shopViewController_(views, player) {}
    Routine Run() override;

private:
    Routine WaitForUpdatedStore(EnumeratorResult<bool> updated);
    Routine Buy(std::shared_ptr<const Purchase> purchase);
    bool CoversNeededCoins(const Purchase& purchase) const;

    const int coinsNeeded_;
    const ShopViewServices views_;
    const ShopSellingServices services_;
    ShopViewController shopViewController_;
    Fiber shopPurchaseFiber_;
};

class ClientShopSystem : public IShopViewFlowFactory {
public:
    ClientShopSystem(const ShopViewServices& views, const ShopSellingServices& selling,
                     ISceneObjectAnimationPlayerFactory& players);
    ~ClientShopSystem() override;
    std::shared_ptr<IFlow> CreateFlow(int coinsNeeded) override;

private:
    const ShopViewServices views_;
    const ShopSellingServices selling_;
    const std::unique_ptr<ISceneObjectAnimationPlayer> player_;
};

class CoinButtonController : ComponentLifecycleHandler<CoinButton> {
public:
    CoinButtonController(IFlowStack& flowStack, IShopViewFlowFactory& shopViewFlowFactory)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          flowStack_(flowStack),
          shopViewFlowFactory_(shopViewFlowFactory) {}

private:
    void InitializeComponent(CoinButton& button) override;
    void TeardownComponent(CoinButton& button) override { clicked_.erase(&button); }

    IFlowStack& flowStack_;
    IShopViewFlowFactory& shopViewFlowFactory_;
    std::map<const CoinButton*, Connection> clicked_;
};
