#include "FindHiddenItemsClientSystem.h"
#include "FindHiddenItemsTutorial.h"
#include "FindHiddenItemsView.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "minigames/hiddenitems/FindHiddenItemsActivator.h"
#include "minigames/hiddenitems/FindHiddenItemsProgression.h"
#include "minigames/hiddenitems/HiddenItemsPlay.h"

void RegisterFindHiddenItemsViews(Container& c) {
    c.AddClass<FindHiddenItemsAssets, FeatureAssetsServices>("FindHiddenItemsAssets")
        .As<FindHiddenItemsFeatureAssets, IFindHiddenItemsContent>();
    c.AddClass<FindHiddenItemsClientAssetsLoader, FindHiddenItemsAssets,
               IAutomaticAssetBundlesAccessRepository, IBackgroundTaskRunner, IMainProgressionModel,
               IConfigGetter<FindHiddenItemsConfig>, AssetSyncEvents>(
        "FindHiddenItemsClientAssetsLoader");
    c.AddClass<FindHiddenItemsFlowServices, FindHiddenItemsFeatureAssets, IViewPresentation,
               IRewardIconFactory, IRewardFlowFactory, IInventoryService, IFindHiddenItemsActivator,
               IFindHiddenItemsProgression, IFindHiddenItemsRewards, IHiddenItemsEvents,
               HiddenItemsPlay>("FindHiddenItemsFlowServices");
    c.AddClass<FindHiddenItemsButtonServices, FindHiddenItemsFlowServices,
               IFindHiddenItemsActivator, IFindHiddenItemsLevelRewardGiver, IFlowStack,
               IFeatureSideButtonAnimatorRegistry, IUserSettings>("FindHiddenItemsButtonServices");
    c.Add<FindHiddenItemsClientSystem, FindHiddenItemsButtonServices, IPlacementRunnableRegistry,
          IFeatureSideButtonsRegistry, IFeatureTimerRegistry>("FindHiddenItemsClientSystem");
    c.AddClass<HiddenItemsConsequence, FindHiddenItemsFeatureAssets, IFindHiddenItemsActivator,
               IFindHiddenItemsProgression, IFindHiddenItemsLevelRewardGiver, IConsequenceRegistry>(
        "HiddenItemsConsequence");
    c.AddClass<HiddenItemsFeatureCondition, IFindHiddenItemsActivator, IFindHiddenItemsProgression,
               IInventoryService, TutorialConditionRegistry>("HiddenItemsFeatureCondition");
    c.AddClass<FindHiddenItemsCommands, Commands, FindHiddenItemsFlowServices,
               FindHiddenItemsProgression, FindHiddenItemsPreviewQuery>("FindHiddenItemsCommands");
}

void RegisterFindHiddenItemsViewClasses() {
    RegisterComponent<FindHiddenItemsEndedView>("FindHiddenItemsEndedView");
    RegisterComponent<FindHiddenItemsFeatureButton>("FindHiddenItemsFeatureButton");
    RegisterComponent<FindHiddenItemsGameboardWidget>("FindHiddenItemsGameboardWidget");
    RegisterComponent<FindHiddenItemsHolderComponent>("FindHiddenItemsHolderComponent");
    RegisterComponent<FindHiddenItemsHolderSlot>("FindHiddenItemsHolderSlot");
    RegisterComponent<FindHiddenItemsInfoView>("FindHiddenItemsInfoView");
    RegisterComponent<FindHiddenItemsObstacle>("FindHiddenItemsObstacle");
    RegisterComponent<FindHiddenItemsRewardView>("FindHiddenItemsRewardView");
    RegisterComponent<FindHiddenItemsRewardsWidget>("FindHiddenItemsRewardsWidget");
    RegisterComponent<FindHiddenItemsTutorialView>("FindHiddenItemsTutorialView");
    RegisterComponent<FindHiddenItemsView>("FindHiddenItemsView");
    RegisterComponent<HiddenItem>("HiddenItem");
    RegisterComponent<HiddenItemsConsequenceToken>("HiddenItemsConsequenceToken");
    RegisterComponent<HiddenItemsHolderWidget>("HiddenItemsHolderWidget");
    RegisterComponent<HiddenItemsLastChanceToUseCurrencyView>(
        "HiddenItemsLastChanceToUseCurrencyView");
    RegisterComponent<HiddenItemsLessonStep>("HiddenItemsLessonStep");
    RegisterData<FindHiddenItemsHolderDatabase>(FindHiddenItemsHolderDatabase::path);
}
