/*
 * Tells the container how to build the objects for the end of a level, and registers the
 * components and data types that belong to them. In AddClass, the first type is the class to
 * build, the types after it are what it needs, and As lists the types under which others can ask
 * for it. The services structs are built in the same way, which lets a class take one struct
 * instead of many separate arguments.
 */
#include "AftermathView.h"
#include "ILevelCompletedSequencesRegistry.h"
#include "LastWonLevel.h"
#include "LevelCompletedBreakerView.h"
#include "LevelCompletedRewards.h"
#include "LevelCompletedSequences.h"
#include "LevelCompletedViewController.h"
#include "LevelPayment.h"
#include "LevelPlayingContextRewardsDatabase.h"
#include "LevelRewardItemSample.h"
#include "MainLevelButtonVisuals.h"
#include "MainLevelCompletedFlow.h"
#include "boot/di/Container.h"
#include "economy/times/IUnlimitedItemsService.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "foundation/records/kinds.h"

static void RegisterCompletedScreen(Container& c) {
    c.AddClass<LastWonLevel, Commands, IInventoryService, ILevelSessionEvents>("LastWonLevel")
        .As<LastWonLevel>();
    // The needed types stand in the order of the struct's fields, so a new field needs a new type
    // at the same position here.
    c.AddClass<MainRewardsServices, IVisualReminders, ILayoutGridRewardFlowsFactory,
               IMainRewardsMergedRewardsHandler>("MainRewardsServices")
        .As<MainRewardsServices>();
    // One class serves two sides: features add their sequences through the registry, and the flow
    // gets them through the factory.
    c.AddClass<LevelCompletedSequencesFactory, MainRewardsServices>(
         "LevelCompletedSequencesFactory")
        .As<ILevelCompletedSequencesFactory, ILevelCompletedSequencesRegistry>();
    c.AddClass<LevelCompletedViewServices, IViewPresentation, ILevelCompletedFlowPopups,
               IUnlimitedItemsService, ILevelRewardsModifiersAffectedItemsReminder,
               IRewardIconFactory, ILevelFlowActiveTasksCounter, LastWonLevel>(
         "LevelCompletedViewServices")
        .As<LevelCompletedViewServices>();
    c.AddClass<LevelCompletedViewControllerFactory, LevelCompletedViewServices>(
         "LevelCompletedViewControllerFactory")
        .As<ILevelCompletedViewControllerFactory>();
}

void RegisterLevelEnd(Container& c) {
    RegisterCompletedScreen(c);
    c.AddClass<LevelCompletedRewards>("LevelCompletedRewards")
        .As<ILevelCompletedRewards, ILevelCompletedRewardsRegistry>();
    c.AddClass<LevelCompletedRewardsFinder, ILevelCompletedRewardsRegistry>(
        "LevelCompletedRewardsFinder");
    c.AddClass<LevelPayment, IInventoryManager, IVisualReminders, ILevelCompletedRewards,
               ILastVisualRewardRegistry, ICollectionEventRewards>("LevelPayment")
        .As<LevelPayment>();
    // Follows the field order of MainLevelCompletedServices, as the flow's factory hands this
    // struct on to each flow that it creates.
    c.AddClass<MainLevelCompletedServices, ILevelCompletedSequencesFactory,
               ILevelCompletedViewControllerFactory, LevelPayment, IViewPresentation,
               IHapticFeedback, ICollectionEventRewards>("MainLevelCompletedServices")
        .As<MainLevelCompletedServices>();
    // Has no As, because the factory adds itself to the registry in its constructor and is found
    // there. The registered name differs from the class name.
    c.AddClass<MainLevelCompletedFlowFactory, MainLevelCompletedServices,
               ILevelCompletedFlowFactoryRegistry>("LevelCompletedSystemBuilder");
    c.AddClass<LevelRewardItemSampleHandler, IUnlimitedItemsService>(
        "LevelRewardItemSampleHandler");
}

void RegisterLevelEndClasses() {
    RegisterComponent<AftermathView>("AftermathView");
    RegisterComponent<LevelCompletedBreakerView>("LevelCompletedBreakerView");
    RegisterComponent<LevelCompletedView>("LevelCompletedView");
    RegisterComponent<LevelRewardItem>("LevelRewardItem");
    RegisterComponent<LevelRewardItemSample>("LevelRewardItemSample");
    RegisterComponent<MainLevelButtonVisuals>("MainLevelButtonVisuals");

    using Database = LevelPlayingContextRewardsDatabase;
    // The base class is also a kind of itself, next to the one for A/B tests. The composite
    // database isn't a kind; it's registered as data with its own path.
    Kinds<Database>::Add<Database>("");
    Kinds<Database>::Add<LevelPlayingContextRewardsDatabaseForABTests>(
        "LevelPlayingContextRewardsDatabaseForABTests");
    RegisterData<CompositeLevelPlayingContextRewardsDatabase>(
        CompositeLevelPlayingContextRewardsDatabase::path);
}
