#include "FeaturesCommonSystemComposer.h"
#include "SideButtonUpdater.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "persistence/settings/SettingsSections.h"

void RegisterProgressionFeatures(Container& c) {
    AddSection<ProgressionFeaturesConfig>(c, "ProgressionFeaturesConfig");
    AddSettings<ProgressionFeaturesPersistableState>(c, "pgfps", Table::Private);
    constexpr auto name = "FeaturesCommonSystemComposer";
    using System = FeaturesCommonSystemComposer;
    c.Add<System, IConfigGetter<ProgressionFeaturesConfig>, IFeatureManager, IMainProgressionModel,
          IFeatureActivatorRegistry, IPlacementRunnableRegistry, IViewPresentation,
          IFeatureSideButtonsRegistry, IFeatureSideButtonAnimatorRegistry, IUserSettings,
          IFlowStack, ILevelSessionBasicEvents, IFeatureTimerRegistry,
          IAutomaticAssetBundlesAccessRepository, IBackgroundTaskRunner, AssetSyncEvents,
          ThemedFeatureAssetsGenerator, FeatureLocks>(name);
    c.Gives(name, &System::registry).As<IProgressionFeaturesRegistry>();
    c.Gives(name, &System::model).As<IProgressionFeaturesModel>();
    c.Gives(name, &System::progressionConfigGetter).As<IProgressionFeatureConfigGetter>();
    c.Gives(name, &System::progressionFeatureInfoButtonLifecycleHandler);
    c.Gives(name, &System::progressionFeatureFactory);
    c.Gives(name, &System::themes);
    c.AddClass<SideButtonUpdater, IFeatureSideButtonsRefresher, IMainProgressionModel,
               IConfigurationRepository, AssetSyncEvents>("SideButtonUpdater");
}

void RegisterProgressionFeatureClasses() {
    RegisterComponent<ProgressionFeatureButton>("ProgressionFeatureButton");
    RegisterComponent<ProgressionFeatureInfoButton>("ProgressionFeatureInfoButton");
    RegisterComponent<ProgressionFeatureInfoView>("ProgressionFeatureInfoView");
    RegisterComponent<ProgressionFeatureIntroView>("ProgressionFeatureIntroView");
}
