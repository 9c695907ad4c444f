// Stands in until there is a shop: it tells how many coins are missing.
#pragma once
#include "IShopViewFlowFactory.h"

struct IInventoryService;
struct ISharedViewControllersFactory;

class NoShop : public IShopViewFlowFactory {
public:
    NoShop(IInventoryService& inventory, ISharedViewControllersFactory& dialogs)
        : inventory_(inventory), dialogs_(dialogs) {}
    std::shared_ptr<IFlow> CreateFlow(int coinsNeeded) override;

private:
    IInventoryService& inventory_;
    ISharedViewControllersFactory& dialogs_;
};
