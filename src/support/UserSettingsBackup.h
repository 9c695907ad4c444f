// Keeps a copy of the player's document on the service, so that customer support can restore it.
// Sends it when the game has started and whenever the player returns, but not too often.
#pragma once
#include "BackupService.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/events/event.h"
#include "foundation/time/date.h"

class MemberList;
class ReplacedSaves;
struct IApplicationLifeCycleEvents;
struct ITimeTracker;
struct IUserLevelProvider;
struct IUserSettings;

// Configuration section "BackupConfiguration".
struct UserSettingsBackupConfiguration {
    static constexpr int noRetry = -1;

    bool Enabled = false;
    // In seconds. A failed backup is only repeated once both intervals have passed.
    int BackupInterval = 0, RetryInterval = 0;
    int LevelRequired = 0;  // no backups before this level

    void Members(MemberList& m);
};

using IBackupConfiguration = IConfigGetter<UserSettingsBackupConfiguration>;

class ConfigurationUserSettingsBackupStrategy {
public:
    ConfigurationUserSettingsBackupStrategy(const IBackupConfiguration& configuration,
                                            const IUserLevelProvider& level);

    bool IsEnabled() const;
    void Reset() { lastAttemptTime_ = DateTime::UtcNow(); }

private:
    bool HasIntervalPassed() const;

    const IBackupConfiguration& configuration_;
    const IUserLevelProvider& level_;
    DateTime lastAttemptTime_;  // time of the last attempt in this run
};

class UserSettingsBackupManager {
public:
    UserSettingsBackupManager(const IUserSettings& userSettings,
                              const IBackupConfiguration& configuration, ITimeTracker& timeTracker,
                              IBackupService& backupService, const IUserLevelProvider& level);

    Routine SynchronizeIfAllowed();

private:
    Routine UploadUserSettings(std::string json);
    void OnBackupFailed(const std::string& why);
    Routine Checker();

    const IUserSettings& userSettings_;
    const IBackupConfiguration& configuration_;
    ITimeTracker& timeTracker_;
    IBackupService& backupService_;
    ConfigurationUserSettingsBackupStrategy strategy_;
    bool mustRetryUpload_ = false;  // the last backup has failed, and retries are on
    Fiber requestFiber_, checkFiber_;
};

class UserSettingsBackupSystem {
public:
    UserSettingsBackupSystem(const IConstantsProvider& constants, const IUserSettings& userSettings,
                             const IBackupConfiguration& configuration, ITimeTracker& timeTracker,
                             IApplicationLifeCycleEvents& lifeCycle, const ISystemInfo& systemInfo,
                             const IUserLevelProvider& level, const IInstallId& installId,
                             IWebRequestFactory& web, ReplacedSaves& replaced);

private:
    void Start();
    Routine SendReplacedSaves();

    const IBackupConfiguration& configuration_;
    ReplacedSaves& replacedSaves_;
    CompressedBackupService service_, replacedSavesService_;  // each sends one backup at a time
    UserSettingsBackupManager manager_;
    Fiber backupFiber_, replacedSavesFiber_;
    const Connection bootCompleted_, playerReturns_;
};
