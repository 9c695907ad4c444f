#include "Compatibility.h"

#include "IUserSettingsProvider.h"
#include "UserSettingsRequests.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/requests/CloudResponse.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/device/VersionName.h"

CompatibilityHandler::CompatibilityHandler(IUserSettingsProvider& userSettingsProvider,
                                           const ISystemInfo& systemInfo,
                                           IApplicationLifeCycleEvents& lifeCycle)
    : userSettingsProvider_(userSettingsProvider),
      systemInfo_(systemInfo),
      booted_(lifeCycle.BootCompleted.Connect([this] { CheckIfStillIncompatible(); })) {}

// Unblocks the synchronisation if the game has been updated since then. Otherwise, tells the player
// again.
void CompatibilityHandler::CheckIfStillIncompatible() {
    if (!IsBlocked()) return;
    if (VersionName(systemInfo_.GetVersionName()) >= VersionName(*data_.MinCompatibleVersion))
        SetMinCompatibleVersion({});
    else
        userSettingsProvider_.ShowIncompatibilityInfo(data_.MinCompatibleVersion);
}

// If the answer doesn't name a version, the player is told, but nothing is blocked, because no
// update could ever unblock it.
void CompatibilityHandler::UpdateState(const CloudDataResult& answer) {
    if (answer.ReturnCode != ReturnCode::Incompatible || IsBlocked()) return;
    const std::string& needed = answer.UserSettingsContainer.MinCompatibleVersion;
    const auto version = needed.empty() ? std::nullopt : std::optional(needed);
    userSettingsProvider_.ShowIncompatibilityInfo(version);
    SetMinCompatibleVersion(version);
}

void CompatibilityHandler::SetMinCompatibleVersion(std::optional<std::string> version) {
    data_.MinCompatibleVersion = std::move(version);
    storage_.Save(data_);
    CompatibilityStatusUpdated.Raise(GetCompatibilityStatus());
}
