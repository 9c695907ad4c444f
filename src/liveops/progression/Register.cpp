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
    c.Provides(name, &System::registry).As<IProgressionFeaturesRegistry>();
    c.Provides(name, &System::model).As<IProgressionFeaturesModel>();
    c.Provides(name, &System::progressionConfigGetter).As<IProgressionFeatureConfigGetter>();
    c.Provides(name, &System::progressionFeatureInfoButtonLifecycleHandler);
    c.Provides(name, &System::progressionFeatureFactory);
    c.Provides(name, &System::themes);
    c.AddClass<SideButtonUpdater, IFeatureSideButtonsRefresher, IMainProgressionModel,
               IConfigurationRepository, AssetSyncEvents>("SideButtonUpdater");
}

void RegisterProgressionFeatureClasses() {
    RegisterComponent<ProgressionFeatureButton>("ProgressionFeatureButton");
    RegisterComponent<ProgressionFeatureInfoButton>("ProgressionFeatureInfoButton");
    RegisterComponent<ProgressionFeatureInfoView>("ProgressionFeatureInfoView");
    RegisterComponent<ProgressionFeatureIntroView>("ProgressionFeatureIntroView");
}
