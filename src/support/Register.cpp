#include "BackupSupport.h"
#include "UserSettingsBackup.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterSupport(Container& c) {
    c.AddClass<BackupRestorer, IUserSettings>("BackupRestorer").As<IUserSupportBackupRestorer>();
    c.AddClass<UserSettingsBackupSummaryProvider, IInventoryManager, IMainLevels, IUserSettings>(
         "UserSettingsBackupSummaryProvider")
        .As<IUserSupportBackupDetailsProvider>();
}

void RegisterBackups(Container& c) {
    AddSection<UserSettingsBackupConfiguration>(c, "BackupConfiguration");
    c.AddClass<UserSettingsBackupSystem, IConstantsProvider, IUserSettings, IBackupConfiguration,
               ITimeTracker, IApplicationLifeCycleEvents, ISystemInfo, IUserLevelProvider,
               IInstallId, IWebRequestFactory>("UserSettingsBackupSystemBuilder");
}
