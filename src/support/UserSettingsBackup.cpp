#include "UserSettingsBackup.h"

#include "BackupLog.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/accounts/IUserLevelProvider.h"
#include "engine/web/game_service.h"
#include "foundation/records/json_serializer.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/ITimeTracker.h"

static constexpr const char* retryTimer = "backupRetry";

void UserSettingsBackupConfiguration::Members(MemberList& m) {
    m("Enabled", Enabled);
    m("BackupInterval", BackupInterval);
    m("RetryInterval", RetryInterval);
    m("LevelRequired", LevelRequired);
}

// ---------------------------------------------------------------- when
ConfigurationUserSettingsBackupStrategy::ConfigurationUserSettingsBackupStrategy(
    const IBackupConfiguration& configuration, const IUserLevelProvider& level)
    : configuration_(configuration),
      level_(level),
      dateTimeSnapshot_(DateTime::UtcNow() -
                        TimeSpan::FromSeconds(configuration.Get()->BackupInterval)) {}

bool ConfigurationUserSettingsBackupStrategy::IsEnabled() const {
    const auto configuration = configuration_.Get();
    return configuration->Enabled &&
           level_.GetFurthestUnlockedLevelHumanNumber() >= configuration->LevelRequired &&
           HasIntervalPassed();
}

// Where the clock was set back, nobody knows how long ago the last one was.
bool ConfigurationUserSettingsBackupStrategy::HasIntervalPassed() const {
    const double passed = (DateTime::UtcNow() - dateTimeSnapshot_).TotalSeconds();
    return passed < 0 || passed >= configuration_.Get()->BackupInterval;
}

// ---------------------------------------------------------------- one after another
UserSettingsBackupManager::UserSettingsBackupManager(const IUserSettings& userSettings,
                                                     const IBackupConfiguration& configuration,
                                                     ITimeTracker& timeTracker,
                                                     IBackupService& backupService,
                                                     const IUserLevelProvider& level)
    : userSettings_(userSettings),
      configuration_(configuration),
      timeTracker_(timeTracker),
      backupService_(backupService),
      strategy_(configuration, level),
      checkFiber_(Checker()) {}

// As IUserSettings::Restore reads it.
std::string UserSettingsBackupManager::GetUserSettingsAsJson() const {
    SettingsTables tables = userSettings_.UserSettingsToHashTable();
    return JsonSerializer::Encode(
        Json::Table({{"privateSettings", std::move(tables.privateSettings)},
                     {"publicSettings", std::move(tables.publicSettings)}}));
}

Routine UserSettingsBackupManager::SynchronizeIfAllowed() {
    if (strategy_.IsEnabled()) co_yield UploadUserSettings(GetUserSettingsAsJson());
}

// While this one waits, another may be sent.
Routine UserSettingsBackupManager::UploadUserSettings(std::string json) {
    const auto timer = timeTracker_.GetTimer(retryTimer);
    if (timer && configuration_.Get()->RetryInterval != UserSettingsBackupConfiguration::noRetry)
        co_yield Fiber::Wait(float(timer->GetTimeLeftInSeconds()));
    if (!strategy_.IsEnabled()) co_return;
    strategy_.Reset();
    needToUpload_ = false;
    backupService_.Backup(json, [this](const std::expected<void, std::string>& result) {
        if (!result) return OnBackupFailed(result.error());
        Log::Info(backupOutcome, "Uploading success");
    });
}

void UserSettingsBackupManager::OnBackupFailed(const std::string& why) {
    const int retryInterval = configuration_.Get()->RetryInterval;
    if (retryInterval != UserSettingsBackupConfiguration::noRetry) {
        timeTracker_.AddTimer(retryTimer, retryInterval);
        needToUpload_ = true;
    }
    Log::Warning(backupOutcome, "Uploading failed : {0}", why);
}

Routine UserSettingsBackupManager::Checker() {
    for (;;) {
        if (needToUpload_ && strategy_.IsEnabled() && requestFiber_.IsTerminated())
            requestFiber_.Start(UploadUserSettings(GetUserSettingsAsJson()));
        co_yield Fiber::Wait(1);
    }
}

// ---------------------------------------------------------------- the module
UserSettingsBackupSystem::UserSettingsBackupSystem(
    const IConstantsProvider& constants, const IUserSettings& userSettings,
    const IBackupConfiguration& configuration, ITimeTracker& timeTracker,
    IApplicationLifeCycleEvents& lifeCycle, const ISystemInfo& systemInfo,
    const IUserLevelProvider& level, const IInstallId& installId, IWebRequestFactory& web)
    : service_(constants, systemInfo, installId, web),
      manager_(userSettings, configuration, timeTracker, service_, level),
      bootCompleted_(lifeCycle.BootCompleted.Connect([this] { Start(); })),
      playerReturns_(lifeCycle.ApplicationWillEnterForeground.Connect([this] { Start(); })) {}

void UserSettingsBackupSystem::Start() {
    if (gameService.IsLeftOut()) return;
    if (backupFiber_.IsTerminated()) backupFiber_.Start(manager_.SynchronizeIfAllowed());
}
