#include "ProgressionFeatureAssets.h"
#include "ProgressionFeatureButton.h"
#include "ProgressionFeatureFactory.h"
#include "ProgressionFeatureInfoButton.h"
#include "ProgressionFeatureViews.h"
#include "ProgressionFeaturesModel.h"
#include "ProgressionFeaturesRegistry.h"
#include "SideButtonsOfLevels.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "liveops/entrypoints/IFeatureTimer.h"
#include "persistence/settings/SettingsSections.h"

void RegisterProgressionFeatures(Container& c) {
    AddSection<ProgressionFeaturesConfig>(c, "ProgressionFeaturesConfig");
    AddSettings<ProgressionFeaturesPersistableState>(c, "pgfps", Table::Private);
    c.AddClass<ProgressionFeatureConfigGetter, IConfigGetter<ProgressionFeaturesConfig>>(
         "ProgressionFeatureConfigGetter")
        .As<IProgressionFeatureConfigGetter>();
    c.AddClass<ProgressionFeaturesModel, IUserSettings>("ProgressionFeaturesModel")
        .As<IProgressionFeaturesModel>();
    c.AddClass<ProgressionFeaturesRegistry>("ProgressionFeaturesRegistry")
        .As<IProgressionFeaturesRegistry>();
    c.AddClass<ProgressionFeatureInfoButtonLifecycleHandler>(
         "ProgressionFeatureInfoButtonLifecycleHandler")
        .As<ProgressionFeatureInfoButtonLifecycleHandler>();

    c.AddClass<ProgressionFeatureServices, IFeatureManager, IMainProgressionModel,
               IProgressionFeatureConfigGetter, IFeatureActivatorRegistry,
               IPlacementRunnableRegistry, IViewPresentation, IFeatureSideButtonsRegistry,
               IFeatureSideButtonAnimatorRegistry, IProgressionFeaturesRegistry, IFlowStack,
               IProgressionFeaturesModel, ILevelSessionBasicEvents, IFeatureTimerRegistry,
               ProgressionFeatureInfoButtonLifecycleHandler>("ProgressionFeatureServices")
        .As<ProgressionFeatureServices>();
    c.AddClass<ProgressionFeatureFactory, ProgressionFeatureServices>("ProgressionFeatureFactory")
        .As<ProgressionFeatureFactory>();
    c.AddClass<SideButtonsOfLevels, IFeatureSideButtonsRefresher, IMainProgressionModel,
               IConfigurationRepository, AssetSyncEvents>("SideButtonsOfLevels");
    c.AddClass<ProgressionFeatureAssetsServices, IAutomaticAssetBundlesAccessRepository,
               IBackgroundTaskRunner, IMainProgressionModel, IProgressionFeatureConfigGetter,
               AssetSyncEvents>("ProgressionFeatureAssetsServices")
        .As<ProgressionFeatureAssetsServices>();
    c.AddClass<ProgressionFeatureThemes, IFeatureManager, ThemedFeatureAssetsGenerator,
               ProgressionFeatureAssetsServices>("ProgressionFeatureThemes")
        .As<ProgressionFeatureThemes>();
}

void RegisterProgressionFeatureClasses() {
    RegisterComponent<ProgressionFeatureButton>("ProgressionFeatureButton");
    RegisterComponent<ProgressionFeatureInfoButton>("ProgressionFeatureInfoButton");
    RegisterComponent<ProgressionFeatureInfoView>("ProgressionFeatureInfoView");
    RegisterComponent<ProgressionFeatureIntroView>("ProgressionFeatureIntroView");
}
