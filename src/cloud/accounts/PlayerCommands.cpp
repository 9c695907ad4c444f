#include "PlayerCommands.h"

#include "PublicData.h"
#include "economy/items/InventoryService.h"
#include "foundation/console/commands.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "level/next/MainLevels.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/IInstallTime.h"
#include "support/BackupSupport.h"

namespace {
void PrintSummary(std::string_view whose, const BackupSummary& summary) {
    PrintLine(Format("{0}: level {1}, {2} coins", whose, summary.maxReachedLevel, summary.coins));
}

void PrintItems(const IUserSettings& userSettings) {
    for (const auto& [item, amount] :
         userSettings.GetSettings<Inventory::PersistableState>()->items)
        PrintLine(Format("{0}: {1}", item, amount));
}
}  // namespace

PlayerCommands::PlayerCommands(Commands& commands, IPublicDataProvider& publicData,
                               const IMainLevels& levels, const IUserSettings& userSettings,
                               const IInstallTime& installTime,
                               const IUserSupportBackupDetailsProvider& backups) {
    commands.Add("Player.Print", "What the game knows of its player", [&] {
        publicData.RecreateData();
        PrintLine("Others see " + JsonSerializer::Encode(publicData.GetCachedData()));
        PrintLine(Format("Level: {0}", levels.GetHumanNumberFromLevelIndex(
                                           levels.GetFarthestUnlockedLevelIndex())));
        PrintItems(userSettings);
        PrintLine(Format("Installed {0} seconds ago", installTime.GetSecondsSinceFirstInstall()));
    });
    commands.Add("Player.CompareBackup", "An export beside the player as they are now",
                 {{"settings"}}, [&backups](RestOfLine settings) {
                     PrintSummary("Now", backups.GetCurrentUserSettingsDetails());
                     PrintSummary("Backup", backups.GetNewBackupSummary(settings.text));
                 });
}
