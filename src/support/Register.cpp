/*
 * Makes the backups and the support desk's data known to the rest of the program, the first
 * through the container, the second under the paths that the data types name themselves.
 */
#include "DeskReplies.h"
#include "ISupportedAttachments.h"
#include "UserSettingsBackup.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/content_check.h"

void RegisterBackups(Container& c) {
    AddSection<UserSettingsBackupConfiguration>(c, "BackupConfiguration");
    // The types are listed in the order of the constructor's parameters.
    c.AddClass<UserSettingsBackupSystem, IConstantsProvider, IUserSettings, IBackupConfiguration,
               ITimeTracker, IApplicationLifeCycleEvents, ISystemInfo, IUserLevelProvider,
               IInstallId, IWebRequestFactory, ReplacedSaves>("UserSettingsBackupSystemBuilder");
}

void RegisterDeskData() {
    RegisterData<DeskReplies>(DeskReplies::path);
    RegisterData<AttachmentCatalogue>(AttachmentCatalogue::path);
}
