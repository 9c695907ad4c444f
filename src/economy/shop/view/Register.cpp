/*
 * Registers what the shop's views need, in two separate steps. RegisterShopView tells the
 * container how to build the services: two bundles of dependencies, the flow factory made from
 * them, and the classes that use that factory. RegisterShopViewClasses registers components, style
 * tables and style lists under the names by which they are looked up.
 */
#include "ShopCommands.h"
#include "ShopStyles.h"
#include "ShopViewFlow.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterShopView(Container& c) {
    AddSection<ShopConfig>(c, "Shop");
    c.AddClass<ShopViewServices, IViewPresentation, IPurchasePriceFormatter,
               IConfigGetter<ShopConfig>, IGivableItems, IProducts>("ShopViewServices")
        .As<ShopViewServices>();
    c.AddClass<ShopSellingServices, IStore, IShop, IRewardFlowFactory, IVisualRewardFactory,
               IInventoryManager>("ShopSellingServices")
        .As<ShopSellingServices>();
    c.AddClass<ClientShopSystem, ShopViewServices, ShopSellingServices,
               ISceneObjectAnimationPlayerFactory>("ClientShopSystemBuilder")
        .As<IShopViewFlowFactory>();
    c.AddClass<CoinButtonController, IFlowStack, IShopViewFlowFactory>("CoinButtonController");
    // The types after ShopCommands follow the order of its constructor's parameters.
    c.AddClass<ShopCommands, Commands, IFlowStack, IViewStack, IShopViewFlowFactory>(
        "ShopCommands");
}

void RegisterShopViewClasses() {
    RegisterComponent<CoinButton>("CoinButton");
    RegisterComponent<GemPackItem>("GemPackItem");
    RegisterComponent<ShopErrorView>("ShopErrorView");
    RegisterComponent<ShopItemPriceWidget>("ShopItemPriceWidget");
    RegisterComponent<ShopRewardView>("ShopRewardView");
    RegisterComponent<ShopSpecialPackItem>("ShopSpecialPackItem");
    RegisterComponent<ShopSpinnerView>("ShopSpinnerView");
    RegisterComponent<ShopView>("ShopView");
    // These are the same paths that ViewItemCollection::Load is given. Without a table, Load
    // returns an empty one and no pack has a known style.
    RegisterData<ViewItemCollection>(ViewItemCollection::gemPacks);
    RegisterData<ViewItemCollection>(ViewItemCollection::specialPacks);
    // The schema notes in ShopConfig refer to these lists by the same identifiers.
    Kinds<ICustomSchemaEnumValuesProvider>::Add<GemPackStyles>(GemPackStyles::identifier);
    Kinds<ICustomSchemaEnumValuesProvider>::Add<SpecialPackStyles>(SpecialPackStyles::identifier);
}
