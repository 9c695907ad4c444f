#include "BackupSupport.h"
#include "boot/di/Container.h"

void RegisterSupport(Container& c) {
    c.AddClass<BackupRestorer, IUserSettings>("BackupRestorer").As<IUserSupportBackupRestorer>();
    c.AddClass<UserSettingsBackupSummaryProvider, IInventoryManager, IMainLevels, IUserSettings>(
         "UserSettingsBackupSummaryProvider")
        .As<IUserSupportBackupDetailsProvider>();
}
