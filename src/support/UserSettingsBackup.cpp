/*
 * Decides when the player's document is backed up, sends it, and repeats what has failed.
 * UserSettingsBackupSystem starts two fibers after boot and on each return to the foreground: one
 * backs up the current document through the manager, the other sends replaced saves. The manager
 * asks its strategy before an upload, and a checker fiber of its own looks for failed uploads to
 * repeat. Both ways to an upload share the time of the last attempt, so an attempt on one holds
 * back the other for BackupInterval seconds.
 */
#include "UserSettingsBackup.h"

#include "BackupLog.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/accounts/IUserLevelProvider.h"
#include "engine/web/game_service.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/ITimeTracker.h"
#include "support/backups/BackupSupport.h"
#include "support/backups/ReplacedSaves.h"

#include <algorithm>

// OnBackupFailed starts the timer of this name, and UploadUserSettings waits for it.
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
      lastAttemptTime_(DateTime::UtcNow() -
                       TimeSpan::FromSeconds(configuration.Get()->BackupInterval)) {}

// The constructor dates the last attempt one BackupInterval back, so the first check of a run
// isn't held up by the interval: with 600 seconds, 600 have already passed at the start.
bool ConfigurationUserSettingsBackupStrategy::IsEnabled() const {
    const auto configuration = configuration_.Get();
    return configuration->Enabled &&
           level_.GetFurthestUnlockedLevelHumanNumber() >= configuration->LevelRequired &&
           HasIntervalPassed();
}

// If the clock was set back, the time since the last backup is unknown, and counts as long enough.
bool ConfigurationUserSettingsBackupStrategy::HasIntervalPassed() const {
    // With an interval of 600 and a last attempt at 12:00, 12:05 gives 300 and is too early, 12:10
    // gives 600 and is enough, and a clock set back to 11:50 gives -600, which is enough too.
    const double passed = (DateTime::UtcNow() - lastAttemptTime_).TotalSeconds();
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

Routine UserSettingsBackupManager::SynchronizeIfAllowed() {
    if (strategy_.IsEnabled()) co_yield UploadUserSettings(ExportDocument(userSettings_));
}

// Checks again after the wait, because another backup may have been sent in the meantime.
Routine UserSettingsBackupManager::UploadUserSettings(std::string json) {
    // A timer is left from an earlier failure. It is ignored when retries are switched off.
    const auto timer = timeTracker_.GetTimer(retryTimer);
    if (timer && configuration_.Get()->RetryInterval != UserSettingsBackupConfiguration::noRetry)
        co_yield Fiber::Wait(float(timer->GetTimeLeftInSeconds()));
    if (!strategy_.IsEnabled()) co_return;
    // The interval counts from the attempt and not from its success. With a BackupInterval of 600
    // and a RetryInterval of 60, a failed upload is therefore repeated after about 600 seconds,
    // not 60.
    strategy_.Reset();
    // Cleared before the call, because a failure sets the flag again. Clearing it afterwards could
    // lose a failure that is reported at once.
    mustRetryUpload_ = false;
    backupService_.Backup(json, [this](const std::expected<void, std::string>& result) {
        if (!result) return OnBackupFailed(result.error());
        Log::Info(backupOutcome, "Uploading success");
    });
}

void UserSettingsBackupManager::OnBackupFailed(const std::string& why) {
    // Without retries a failure is only logged, and the next attempt has to wait for another Start
    // of the system.
    const int retryInterval = configuration_.Get()->RetryInterval;
    if (retryInterval != UserSettingsBackupConfiguration::noRetry) {
        timeTracker_.AddTimer(retryTimer, retryInterval);
        mustRetryUpload_ = true;
    }
    Log::Warning(backupOutcome, "Uploading failed : {0}", why);
}

// Runs from the manager's constructor on and looks about once a second. The retry flag stays set
// while UploadUserSettings waits for its timer, so the check of requestFiber_ is what keeps a
// second retry from starting during that wait.
Routine UserSettingsBackupManager::Checker() {
    for (;;) {
        if (mustRetryUpload_ && strategy_.IsEnabled() && requestFiber_.IsTerminated())
            requestFiber_.Start(UploadUserSettings(ExportDocument(userSettings_)));
        co_yield Fiber::Wait(1);
    }
}

// ---------------------------------------------------------------- the module
UserSettingsBackupSystem::UserSettingsBackupSystem(
    const IConstantsProvider& constants, const IUserSettings& userSettings,
    const IBackupConfiguration& configuration, ITimeTracker& timeTracker,
    IApplicationLifeCycleEvents& lifeCycle, const ISystemInfo& systemInfo,
    const IUserLevelProvider& level, const IInstallId& installId, IWebRequestFactory& web,
    ReplacedSaves& replaced)
    : configuration_(configuration),
      replacedSaves_(replaced),
      service_(constants, systemInfo, installId, web),
      replacedSavesService_(constants, systemInfo, installId, web),
      manager_(userSettings, configuration, timeTracker, service_, level),
      bootCompleted_(lifeCycle.BootCompleted.Connect([this] { Start(); })),
      playerReturns_(lifeCycle.ApplicationWillEnterForeground.Connect([this] { Start(); })) {}

// Boot and each return to the foreground lead here. A fiber that is still at work is left alone,
// so a player who switches back and forth doesn't start a second upload or a second loop beside
// the first.
void UserSettingsBackupSystem::Start() {
    if (gameService.IsDisabled()) return;
    if (backupFiber_.IsTerminated()) backupFiber_.Start(manager_.SynchronizeIfAllowed());
    if (replacedSavesFiber_.IsTerminated()) replacedSavesFiber_.Start(SendReplacedSaves());
}

// Sends the replaced saves one after another, and repeats each until it has arrived. If retries are
// switched off, each call only sends the first one.
Routine UserSettingsBackupSystem::SendReplacedSaves() {
    // The configuration is read again on each pass, so switching backups off ends the loop after
    // the current wait.
    while (configuration_.Get()->Enabled) {
        const std::optional<ReplacedSave> save = replacedSaves_.GetOldest();
        if (!save) co_return;
        replacedSavesService_.SendReplacedSave(
            save->document, save->replacedAt,
            [this, at = save->replacedAt](const std::expected<void, std::string>& result) {
                // Only success removes the save. After a failure it is still the oldest, and the
                // next pass sends it again. The time is captured by value because save is gone
                // once the pass ends.
                if (result) replacedSaves_.Remove(at);
            });
        const int retryInterval = configuration_.Get()->RetryInterval;
        if (retryInterval == UserSettingsBackupConfiguration::noRetry) co_return;
        // At least one second, so that a RetryInterval of 0 doesn't send without a pause: 0 waits
        // 1 second, 30 waits 30.
        co_yield Fiber::Wait(float(std::max(retryInterval, 1)));
    }
}
