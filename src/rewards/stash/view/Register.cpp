#include "StashInfoViews.h"
#include "StashOtherWidgets.h"
#include "StashSystem.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"

void RegisterStash(Container& c) {
    AddSection<StashConfig>(c, "Stash");
    c.AddClass<StashModelServices, ICollectableItemsModel, ICollectableItemsRewardGiver,
               ICollectableItemsInventoryProvider, ICustomizationItemCollection,
               ICustomizationItemsModel, IAvailableCustomizationItemModel,
               IConfigGetter<StashConfig>, Commands, IUserSettings>("StashModelServices")
        .As<StashModelServices>();
    c.AddClass<StashFlowServices, IViewPresentation, ICollectableItemsNewItemGiver,
               IConfigGetter<LumoraCollectableItemsConfig>, IFlowStack, IVisualRewardFactory,
               IRewardFlowFactory>("StashFlowServices")
        .As<StashFlowServices>();
    c.AddClass<StashSystem, StashModelServices, StashFlowServices>("StashSystemBuilder");
}

void RegisterStashClasses() {
    RegisterComponent<StashButton>("StashButton");
    RegisterComponent<StashView>("StashView");
    RegisterComponent<StashCollection>("StashCollection");
    RegisterComponent<StashCollectionText>("StashCollectionText");
    RegisterComponent<StashCollectionView>("StashCollectionView");
    RegisterComponent<StashCollectionsWildCardView>("StashCollectionsWildCardView");
    RegisterComponent<WildCardCollectionItem>("WildCardCollectionItem");
    RegisterComponent<WildCardCollectionCardItem>("WildCardCollectionCardItem");
    RegisterComponent<StashInfoView>("StashInfoView");
    RegisterComponent<StashTokensInfoView>("StashTokensInfoView");
    RegisterComponent<StashCollectionItemWidget>("StashCollectionItemWidget");
    RegisterComponent<StashCollectionItem>("StashCollectionItem");
    RegisterComponent<StashGameItemWidget>("StashGameItemWidget");
    RegisterComponent<StashViewContent>("StashViewContent");
}
