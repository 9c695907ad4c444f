/*
 * Carries the outcome of a restore across the restart and reports it to the service. StoreStatus
 * saves it just before the game quits, and after the next boot SubmitStatus loads it, logs an
 * event and starts SendStatus. The stored outcome is deleted once the service has accepted it, or
 * when the player is deleted.
 */
#include "BackupStatusLogger.h"

#include "BackupEvents.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/errors.h"
#include "support/talk/SupportCloud.h"

namespace support {
BackupStatusLogger::BackupStatusLogger(SupportCloud& cloud, IAnalytics& analytics,
                                       IApplicationLifeCycleEvents& applicationLifeCycleEvents)
    : cloud_(cloud),
      analytics_(analytics),
      bootCompleted_(applicationLifeCycleEvents.BootCompleted.Connect([this] { SubmitStatus(); })),
      playerDeleted_(KorvanePlayerPrefs::PlayerDeleted.Connect(
          [this](const DeletedPlayer&) { storage_.Delete(); })) {}

void BackupStatusLogger::StoreStatus(bool success, const Message& message) {
    // The message is stored too, because the report after the restart needs its id.
    storage_.Save({success ? BackupRestoreStatus::Success : BackupRestoreStatus::Failed, message});
    if (!success)
        analytics_.LogEvent(ClientErrorEvent("UserSupport.ApplyBackupFailed", CallStack()));
}

void BackupStatusLogger::SubmitStatus() {
    BackupRestoreStatus stored = storage_.Load();
    if (stored.Status == BackupRestoreStatus::Default || !stored.Message) return;
    analytics_.LogEvent(BackupStatusRequestSentEvent(
        *stored.Message, stored.Status == BackupRestoreStatus::Success ? "Success" : "Failed"));
    FiberCtrl::Pool().Run(SendStatus(std::move(stored)));
}

Routine BackupStatusLogger::SendStatus(BackupRestoreStatus status) {
    const CloudAnswer outcome;
    // Refers into the routine's own parameter, so it stays valid across the yield.
    const std::string& id = status.Message->Id;
    co_yield status.Status == BackupRestoreStatus::Success ? cloud_.ApplyBackup(id, outcome)
                                                           : cloud_.DismissBackup(id, outcome);
    // After a failed request the outcome stays stored, so the next boot logs the event again and
    // repeats the request.
    if (outcome.value.WasSuccessful()) storage_.Delete();
}
}  // namespace support
