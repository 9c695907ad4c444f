#include "LiveVersionManager.h"

#include "IStoreLauncher.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "level/next/IMainLevels.h"
#include "persistence/device/ISystemInfo.h"

#include <cstdlib>

void LiveVersionConfig::Members(MemberList& m) {
    m("VersionNumber", VersionNumber, "The newest released version number.");
    m("ForceUpdateVersionNumber", ForceUpdateVersionNumber,
      "Minimum version number required to play the game.");
    m("ExpectedUtcDate", ExpectedUtcDate, "The expected date for the next game update.");
    m("NotifyAll", NotifyAll,
      "If true we will notify all players with an older version and disregard level requirement.");
    m("MaxLevelsFromEndLevelNotificationRequirement", MaxLevelsFromEndLevelNotificationRequirement,
      "How far from completing all levels in the main level database the user should be before "
      "getting update notifications.");
}

int LiveVersionManager::Version() const { return std::atoi(systemInfo_.GetVersionCode().c_str()); }

bool LiveVersionManager::DoesVersionNeedUpdating() const {
    return Version() < configuration_.Get()->VersionNumber;
}

bool LiveVersionManager::IsMandatoryUpdateAvailable() const {
    return Version() < configuration_.Get()->ForceUpdateVersionNumber;
}

void LiveVersionManager::OpenStorePage() { storeLauncher_.OpenCurrentStore(); }

bool LiveVersionManager::IsAllowedToNotify() const {
    const auto config = configuration_.Get();
    return config->NotifyAll || mainLevels_.GetFarthestUnlockedLevelIndex() >=
                                    mainLevels_.MaxAvailableLevel() -
                                        config->MaxLevelsFromEndLevelNotificationRequirement;
}

DateTime LiveVersionManager::GetExpectedUtcUpdateDate() const {
    return configuration_.Get()->ExpectedUtcDate;
}

LiveVersionCommands::LiveVersionCommands(Commands& commands, ILiveVersionManager& manager,
                                         IConfigGetter<LiveVersionConfig>& configuration) {
    commands.Add("LiveVersionManager.DoesVersionNeedUpdating", "Does Version Need Updating",
                 [&manager] { PrintLine(manager.DoesVersionNeedUpdating() ? "Yes" : "No"); });
    commands.Add("LiveVersionManager.OpenStorePage", "Open Store Page",
                 [&manager] { manager.OpenStorePage(); });
    commands.Add("LiveVersionManager.IsAllowedToNotify", "Is Allowed To Notify",
                 [&manager] { PrintLine(manager.IsAllowedToNotify() ? "Yes" : "No"); });
    commands.Add(
        "LiveVersionManager.PrintConfigVersionNumber", "Print config version number",
        [&configuration] {
            PrintLine(Format("ConfigVersionNumber = {0}", configuration.Get()->VersionNumber));
        });
}
