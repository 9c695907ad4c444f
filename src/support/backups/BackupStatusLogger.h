// Reports to the service whether an older save could be restored. The game ends right after
// restoring it, so the outcome is stored until it has been reported after a later start.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"
#include "support/talk/Message.h"

struct IAnalytics;
struct IApplicationLifeCycleEvents;

namespace support {
class SupportCloud;

struct BackupRestoreStatus {
    enum StatusFlag : std::uint8_t { Default, Success, Failed };  // Default: nothing to report

    int Status = Default;
    std::optional<support::Message> Message;  // the message with the save

    void Members(MemberList& m) {
        m("status", Status);
        m("message", Message);
    }
};

class BackupStatusLogger {
public:
    BackupStatusLogger(SupportCloud& cloud, IAnalytics& analytics,
                       IApplicationLifeCycleEvents& applicationLifeCycleEvents);

    void StoreStatus(bool success, const Message& message);
    BackupRestoreStatus GetStoredStatus() const { return storage_.Load(); }
    void SubmitStatus();

private:
    Routine SendStatus(BackupRestoreStatus status);

    SupportCloud& cloud_;
    IAnalytics& analytics_;
    PlayerPrefsSignedString slot_{"UserSupport", "BackupRestoreStatus"};
    LocalStorageJSONObject<BackupRestoreStatus> storage_{slot_};
    const Connection bootCompleted_, playerDeleted_;
};
}  // namespace support
