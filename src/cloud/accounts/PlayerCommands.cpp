#include "PlayerCommands.h"

#include "IProfileAccess.h"
#include "PublicData.h"
#include "economy/items/InventoryService.h"
#include "foundation/console/commands.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/format.h"
#include "level/next/MainLevels.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/IInstallTime.h"

namespace {
void PrintItems(const IUserSettings& userSettings) {
    for (const auto& [item, amount] :
         userSettings.GetSettings<Inventory::PersistableState>()->items)
        PrintLine(Format("{0}: {1}", item, amount));
}

Routine Rename(std::string name, IProfileAccess& profiles, Commands& commands) {
    const EnumeratorResult<bool> wasSet;
    co_yield profiles.SetProfileInformation(std::move(name), {}, wasSet);
    if (!wasSet) commands.Fail("The service refused the name, or can't be reached");
}
}  // namespace

PlayerCommands::PlayerCommands(Commands& commands, IPublicDataProvider& publicData,
                               const IMainLevels& levels, const IUserSettings& userSettings,
                               const IInstallTime& installTime, IProfileAccess& profiles) {
    commands.Add("Player.Print", "Prints the player's profile, level and items", [&] {
        if (profiles.HasValidLocalProfile()) {
            const Profile& profile = profiles.GetLocalProfile();
            PrintLine("name " + profile.Name + "\nface " + profile.Avatar.Id);
        }
        publicData.RecreateData();
        PrintLine("Others see " + JsonSerializer::Encode(publicData.GetCachedData()));
        PrintLine(Format("Level: {0}", levels.GetHumanNumberFromLevelIndex(
                                           levels.GetFarthestUnlockedLevelIndex())));
        PrintItems(userSettings);
        PrintLine(Format("Installed {0} seconds ago", installTime.GetSecondsSinceFirstInstall()));
    });
    commands.Add("Player.Name", "Sets the name that others see", {{"name"}},
                 [&](std::string name) { return Rename(std::move(name), profiles, commands); });
}
