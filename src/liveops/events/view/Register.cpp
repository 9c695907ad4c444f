#include "CollectionEventFailConsequence.h"
#include "CollectionEventSequences.h"
#include "CollectionEventTimer.h"
#include "CollectionEventsProgress.h"
#include "CollectionEventsView.h"
#include "CollectionsEventsRewardItem.h"
#include "ShowCollectedItemsFlow.h"
#include "boot/di/Container.h"
#include "economy/visuals/GameItemVisualsSystem.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "engine/node/templates.h"
#include "level/end/ILevelCompletedSequencesRegistry.h"

namespace {
// Provides a picture of each piece, wherever items are shown.
struct CollectItemVisuals {
    static constexpr auto path = "CollectionEvents/IconCollection";

    explicit CollectItemVisuals(IGameItemVisualsFactoryRegistry& registry) {
        registry.Register(factory);
    }
    IconVisualsFactory factory{"Inventory", Templates::Current().GetData<IconCollection>(path)};
};
}  // namespace

void RegisterCollectionEventViews(Container& c) {
    c.AddClass<CollectItemVisuals, IGameItemVisualsFactoryRegistry>("CollectItemVisuals");
    c.AddClass<CollectionEventsAssetLoader, FeatureAssetsServices,
               IAutomaticAssetBundlesAccessRepository, IBackgroundTaskRunner, IMainProgressionModel,
               IConfigGetter<CollectionEventsConfig>, AssetSyncEvents>(
         "CollectionEventsClientAssetSystem")
        .As<ICollectionEventsAssetAvailability, CollectionEventsFeatureAssets>();
    c.AddClass<CollectionEventFlowFactory, CollectionEventsFeatureAssets, IVisualReminders>(
         "CollectionEventFlowSystemBuilder")
        .As<ICollectionEventFlowFactory>();
    AddWonLevelSequence<CollectionEventSequenceChunk, IVisualReminders,
                        ICollectionEventFlowFactory>(c);
    AddWonLevelSequence<CollectionEventRewardsSequence, IVisualReminders,
                        ILayoutGridRewardFlowsFactory>(c);
    c.AddClass<CollectionEventConsequence, ICollectionEvents, ICollectionEventsListener,
               CollectionEventsFeatureAssets, IConsequenceRegistry>("CollectionEventConsequence");
    c.AddClass<CollectionEventsProgressWidgetLifecycleHandler, ICollectionEvents,
               CollectionEventsFeatureAssets>("CollectionEventsProgressWidgetLifecycleHandler");
    c.AddClass<CollectionEventTimerLifecycleHandler, ICollectionEvents>(
        "CollectionEventTimerLifecycleHandler");
    c.AddClass<CollectionEventsViewController, IViewPresentation, ICollectionEvents,
               ILevelFlowStarter, CollectionEventsFeatureAssets>("LumoraCollectionEventsSystem");
}

void RegisterCollectionEventViewClasses() {
    RegisterComponent<CollectionEventFailConsequence>("CollectionEventFailConsequence");
    RegisterComponent<CollectionEventTimer>("CollectionEventTimer");
    RegisterComponent<CollectionEventsButton>("CollectionEventsButton");
    RegisterComponent<CollectionEventsProgress>("CollectionEventsProgress");
    RegisterComponent<CollectionEventsProgressWidget>("CollectionEventsProgressWidget");
    RegisterComponent<CollectionEventsView>("CollectionEventsView");
    RegisterComponent<CollectionsEventsRewardItem>("CollectionsEventsRewardItem");
    RegisterData<IconCollection>("CollectionEvents/IconCollection");
}
