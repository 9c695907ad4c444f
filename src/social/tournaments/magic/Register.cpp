#include "MagicTournamentSystem.h"
#include "boot/configuration/ConfigurationSections.h"
#include "cloud/profiles/IProfileAvatars.h"

void RegisterMagicTournament(Container& c) {
    using namespace tournaments;
    AddSection<MagicTournamentConfig>(c, "MagicTournament");
    c.AddClass<MagicTournamentAssets, FeatureAssetsServices>("MagicTournamentAssets");
    c.AddClass<MagicTournamentAssetsLoader, MagicTournamentAssets,
               IAutomaticAssetBundlesAccessRepository, IBackgroundTaskRunner, IMainProgressionModel,
               MagicConfig, AssetSyncEvents>("MagicTournamentAssetsLoader");
    c.AddClass<MagicTournamentRulesServices, TimeLimitedTournamentSystem, IFeatureManager,
               IUserSettings, MagicConfig, MagicTournamentAssets, IMainProgressionModel,
               IInternetConnectionStatus, IAccount, IAnalytics, IProfileAvatars,
               IRandomNamesProvider, ILevelAttemptsTracker>("MagicTournamentRulesServices");
    constexpr auto system = "MagicTournamentSystem";
    c.AddClass<MagicTournamentSystem, MagicTournamentRulesServices>(system);
    c.Provides(system, &MagicTournamentSystem::activation);
    c.Provides(system, &MagicTournamentSystem::model);
    c.AddClass<MagicTournamentRewards, MagicTournamentActivation, TimeLimitedTournamentModel,
               MagicConfig, IVisualRewardFactory, IGameItemsDistributor, IUserSettings>(
        "MagicTournamentRewards");
    c.AddClass<MagicTournamentRepeatChecker, MagicTournamentActivation, TimeLimitedTournamentModel,
               MagicConfig>("MagicTournamentRepeatChecker");
    c.AddClass<MagicTournamentRepeater, IInventoryService, IShopViewFlowFactory,
               MagicTournamentRewards, MagicTournamentRepeatChecker, IUserSettings>(
        "MagicTournamentRepeater");
    c.AddClass<MagicTournamentLevelServices, MagicTournamentSystem, TimeLimitedTournamentSystem,
               ILevelSessionEvents, ILevelRewardsModifiersMultiplierForCurrentAttempt,
               IVisualReminders, ILevelRewardsModifiersAffectedItemsReminderWriter,
               ILevelRewardsModifiersAffectedItemsProviderRegistryWriter>(
        "MagicTournamentLevelServices");
    c.AddClass<MagicTournamentLevels, MagicTournamentLevelServices>("MagicTournamentLevels");
}
