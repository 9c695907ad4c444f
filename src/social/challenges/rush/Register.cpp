#include "LevelRushPopups.h"
#include "LevelRushRewardFlows.h"
#include "LevelRushSystem.h"
#include "LevelRushViewState.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "persistence/settings/SettingsSections.h"

void RegisterLevelRush(Container& c) {
    AddSection<LevelRushConfig>(c, "LevelRush");
    AddSettings<PersistentProgression>(c, "lrpp", Table::Private);
    AddSettings<LevelRushPersistentData>(c, "lrpd", Table::Private);

    constexpr auto integrations = "LevelRushClientIntegrationsSystem";
    using Integrations = LevelRushClientIntegrationsSystem;
    c.Add<Integrations, ILevelSessionEvents, FeatureAssetsServices>(integrations);
    c.Provides(integrations, &Integrations::levelResults).As<ILevelRushClientLevelResult>();
    c.Provides(integrations, &Integrations::clientAssets).As<ILevelRushClientAssets>();

    c.AddClass<LevelRushLock, FeatureLocks, IConfigGetter<LevelRushConfig>, IMainProgressionModel>(
        "LevelRushLock");
    constexpr auto rules = "LevelRushSystem";
    using Rules = LevelRushSystem;
    c.Add<Rules, IAnalytics, IFeatureManager, IMainProgressionModel, IConfigGetter<LevelRushConfig>,
          ILevelRushClientLevelResult, ILevelRushClientAssets>(rules);
    c.Provides(rules, &Rules::activator).As<ILevelRushActivator>();
    c.Provides(rules, &Rules::state).As<ILevelRushTiers>();
    c.Provides(rules, &Rules::progression).As<ILevelRushProgression, ILevelRushProgressionEvents>();
    c.Provides(rules, &Rules::rewards).As<ILevelRushRewards>();
    c.Provides(rules, &Rules::previewQuery).As<ILevelRushPreviewQuery>();

    c.AddClass<LevelRushRewardFlows, ILevelRushActivator, ILevelRushRewards, IVisualRewardFactory,
               IGameItemsDistributor, IRewardFlowFactory, IFeatureEvents>("LevelRushRewardFlows");
    c.AddClass<LevelRushPopupRequest>("LevelRushPopupRequest");
    c.AddClass<ProgressViewState, IUserSettings, IUserSettingsGetter<PersistentProgression>,
               ILevelRushActivator, ILevelRushProgression, ILevelRushClientLevelResult>(
         "LevelRushProgressViewState")
        .As<IProgressViewState>();
    c.AddClass<ViewTime, ILevelRushActivator, ILevelRushProgression, ILevelRushRewards,
               IConfigGetter<LevelRushConfig>>("LevelRushViewTime");
    c.AddClass<LevelRushPopupRequester, LevelRushPopupRequest, ILevelEndActionOverride,
               ILevelRushActivator, ILevelRushProgressionEvents,
               IUserSettingsGetter<LevelRushPersistentData>>("LevelRushPopupRequester");
    c.AddClass<LevelRushClientAssetsLoader, LevelRushClientAssets,
               IAutomaticAssetBundlesAccessRepository, IBackgroundTaskRunner, IMainProgressionModel,
               IConfigGetter<LevelRushConfig>, AssetSyncEvents>("LevelRushClientAssetsLoader");
}

void RegisterLevelRushEvents() { AddLevelRushEvents(EventClasses::All()); }
