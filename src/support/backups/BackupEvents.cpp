/*
 * Describes the analytics events about restoring a save and adds them to the known event classes.
 * Both carry the message id and the save's modification time from their common base, so the
 * player's choice can be matched with the report that follows the restart.
 */
#include "BackupEvents.h"

#include "analytics/events/EventClasses.h"
#include "foundation/records/members.h"

namespace support {
void BackupAnalyticsEventBase::Members(MemberList& m) {
    m("MessageId", MessageId, "The id of the message that carried the backup.");
    m("LastModified", LastModified, "The 'lastModified' property of the backup in the message.");
    // The inherited parameters come last. For BackupStatusRequestSentEvent this gives Status,
    // MessageId, LastModified, and then those of BasicEvent.
    BasicEvent::Members(m);
}

EventInfo BackupAppliedEvent::Info() const {
    return {.name = "userSupportBackupApplied",
            .description = "Sent when the sent backup was applied by the user."};
}

void BackupStatusRequestSentEvent::Members(MemberList& m) {
    m("Status", Status,
      "The status of applying of the backup, can by either 'Success' or 'Failed'.");
    BackupAnalyticsEventBase::Members(m);
}

EventInfo BackupStatusRequestSentEvent::Info() const {
    return {.name = "userSupportBackupStatusRequestSent",
            .description =
                "When a backup is applied we reboot the game, and send this subsequently when "
                "reboot is complete. This is the point in time where we notify the server about "
                "applying the backup."};
}

void AddBackupEvents(EventClasses& events) {
    events.Add<BackupAppliedEvent>();
    events.Add<BackupStatusRequestSentEvent>();
}
}  // namespace support
