#include "MagicTournamentSystem.h"
#include "boot/configuration/ConfigurationSections.h"
#include "cloud/profiles/IProfileAvatars.h"

void RegisterMagicTournament(Container& c) {
    using namespace tournaments;
    AddSection<MagicTournamentConfig>(c, "MagicTournament");
    c.AddClass<MagicTournamentAssets, FeatureAssetsServices>("MagicTournamentAssets");
    c.AddClass<MagicTournamentAssetsLoader, MagicTournamentAssets,
               IAutomaticAssetBundlesAccessRepository, IBackgroundTaskRunner, IMainProgressionModel,
               MagicConfig>("MagicTournamentAssetsLoader");
    c.AddClass<MagicTournamentRulesServices, TimeLimitedTournamentSystem, IFeatureManager,
               IUserSettings, MagicConfig, MagicTournamentAssets, IMainProgressionModel,
               IInternetConnectionStatus, IAccount, IAnalytics, IProfileAvatars,
               IRandomNamesProvider, ILevelAttemptsTracker>("MagicTournamentRulesServices");
    c.AddClass<MagicTournamentSystem, MagicTournamentRulesServices>("MagicTournamentSystem");
    c.AddClass<MagicTournamentLevelServices, MagicTournamentSystem, TimeLimitedTournamentSystem,
               ILevelSessionEvents, ILevelRewardsModifiersMultiplierForCurrentAttempt,
               IVisualReminders, ILevelRewardsModifiersAffectedItemsReminderWriter,
               ILevelRewardsModifiersAffectedItemsProviderRegistryWriter>(
        "MagicTournamentLevelServices");
    c.AddClass<MagicTournamentLevels, MagicTournamentLevelServices>("MagicTournamentLevels");
}
