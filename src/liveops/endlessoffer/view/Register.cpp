/*
 * Adds the endless offer's classes to the dependency container and registers its view components
 * by name. The client system lists both the flow services and the entry points among its
 * dependencies, so the three container entries belong together, while the component registration
 * stands apart and needs no container.
 */
#include "EndlessOfferClientSystem.h"
#include "EndlessOfferMainView.h"
#include "boot/di/Container.h"
#include "cloud/themes/AssetSyncEvents.h"
#include "economy/store/IProducts.h"
#include "engine/node/component_classes.h"
#include "foundation/console/commands.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/views/stack/IViewPresentation.h"

void RegisterEndlessOfferViews(Container& c) {
    c.AddClass<EndlessOfferFlowServices, EndlessOffer, EndlessOfferPurchaser, IProducts,
               IVisualRewardFactory, IRewardFlowFactory>("EndlessOfferFlowServices")
        .As<EndlessOfferFlowServices>();
    c.AddClass<EndlessOfferEntryPoints, IPlacementRunnableRegistry, IFeatureSideButtonsRegistry,
               IFeatureSideButtonsRefresher, AssetSyncEvents, IFlowStack, IViewPresentation>(
         "EndlessOfferEntryPoints")
        .As<EndlessOfferEntryPoints>();
    c.AddClass<EndlessOfferClientSystem, EndlessOfferFlowServices, EndlessOfferFeatureHandler,
               IFeatureManager, ThemedFeatureAssetsGenerator, EndlessOfferEntryPoints, Commands>(
        "EndlessOfferClientSystemComposer");
}

// Each string repeats a class name but isn't tied to it, so renaming a class in code leaves its
// registered name unchanged.
void RegisterEndlessOfferViewClasses() {
    RegisterComponent<EndlessOfferFeatureButton>("EndlessOfferFeatureButton");
    RegisterComponent<EndlessOfferMainView>("EndlessOfferMainView");
    RegisterComponent<EndlessOfferWidget>("EndlessOfferWidget");
    RegisterComponent<EndlessOfferWidgetButton>("EndlessOfferWidgetButton");
}
