/*
 * Makes the classes of the offer screens available to the rest of the game in two separate steps.
 * The first function adds the classes to the container, building up from the view factory through
 * displays, rules and entry points to the client system that takes these three. The second
 * registers the component classes, such as buttons, layouts and views, under their names.
 */
#include "LumoraSpecialOfferView.h"
#include "RewardLayouts.h"
#include "SpecialOfferView.h"
#include "SpecialOfferViewFactory.h"
#include "SpecialOffersClientSystem.h"
#include "boot/di/Container.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/shop/PendingIapPurchases.h"
#include "economy/store/IProducts.h"
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "engine/node/component_classes.h"
#include "foundation/console/commands.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/toolkit/views/IViewPresenter.h"
#include "ui/views/stack/IViewPresentation.h"

void RegisterSpecialOfferViews(Container& c) {
    // SpecialOfferDisplays asks for this type further down, so it is also made available with As.
    c.AddClass<SpecialOfferViewFactory, IViewPresentation, IUIViewManager>(
         "SpecialOfferViewFactory")
        .As<SpecialOfferViewFactory>();
    c.AddClass<ToolkitRewardLayoutHandler, IGameItemVisualsFactory>("ToolkitRewardLayoutHandler");
    c.AddClass<SpecialOfferDisplays, SpecialOfferViewFactory, IVisualRewardFactory,
               IRewardFlowFactory, ISpendItemAnimationFlowFactory, IGameItemAmountGetter>(
         "SpecialOfferDisplays")
        .As<SpecialOfferDisplays>();
    c.AddClass<SpecialOfferRules, OfferActivation, SpecialOffersGlobalCoolDown,
               SpecialOfferAnalyticsReporter, ICompletedDeferredPurchases, IProducts, IShop>(
         "SpecialOfferRules")
        .As<SpecialOfferRules>();
    c.AddClass<SpecialOfferEntryPoints, IPlacementRunnableRegistry, IFeatureSideButtonsRegistry,
               IFeatureSideButtonsRefresher, IFeatureEvents, AssetSyncEvents, IFlowStack>(
         "SpecialOfferEntryPoints")
        .As<SpecialOfferEntryPoints>();
    // Brings the groups from above together, which is why each of them has its own As. The offers,
    // the selector and the commands aren't added in this function and have to be in the container
    // as well.
    c.AddClass<SpecialOffersClientSystem, AvailableSpecialOffers, SpecialOfferSelector,
               SpecialOfferDisplays, SpecialOfferRules, SpecialOfferEntryPoints, Commands>(
        "SpecialOffersButtonsSystemComposer");
}

// The names are given apart from the types, so renaming a C++ class doesn't change the name it is
// registered under.
void RegisterSpecialOfferViewClasses() {
    RegisterComponent<LumoraSpecialOfferButton>("LumoraSpecialOfferButton");
    RegisterComponent<RewardLayout>("RewardLayout");
    RegisterComponent<LumoraSpecialOfferView>("LumoraSpecialOfferView");
    RegisterComponent<SpecialOfferRewardView>("SpecialOfferRewardView");
    RegisterComponent<SpecialOfferView>("SpecialOfferView");
    RegisterComponent<ToolkitRewardLayout>("ToolkitRewardLayout");
}
