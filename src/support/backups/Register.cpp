#include "BackupDialogues.h"
#include "BackupEvents.h"
#include "BackupStatusLogger.h"
#include "BackupSupport.h"
#include "ReplacedSaves.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterBackupSupport(Container& c) {
    c.AddClass<ReplacedSaves>("ReplacedSaves").As<ReplacedSaves>();
    c.AddClass<BackupRestorer, IUserSettings, ReplacedSaves>("BackupRestorer")
        .As<IUserSupportBackupRestorer>();
    c.AddClass<UserSettingsBackupSummaryProvider, IInventoryManager, IMainLevels, IUserSettings>(
         "UserSettingsBackupSummaryProvider")
        .As<IUserSupportBackupDetailsProvider>();
    c.AddClass<support::BackupStatusLogger, support::SupportCloud, IAnalytics,
               IApplicationLifeCycleEvents>("BackupStatusLogger")
        .As<support::BackupStatusLogger>();
}

void RegisterBackupSupportClasses() {
    RegisterComponent<support::BackupDetailsRenderer>("BackupDetailsRenderer");
    RegisterComponent<support::BackupDialogueView>("BackupDialogueView");
    RegisterComponent<support::BackupRestoreResultView>("BackupRestoreResultView");
    support::AddBackupEvents(EventClasses::All());
}
