// Analytics events about older saves.
#pragma once
#include "analytics/events/AnalyticsEvent.h"
#include "support/talk/Message.h"

class EventClasses;

namespace support {
// Copies what it needs out of the message, so an event doesn't depend on the message afterwards.
struct BackupAnalyticsEventBase : BasicEvent {
    BackupAnalyticsEventBase() = default;
    // A message without a save gives an empty LastModified.
    explicit BackupAnalyticsEventBase(const Message& message)
        : MessageId(message.Id), LastModified(message.Backup ? message.Backup->LastModified : "") {}
    RequiredParam<std::string> MessageId, LastModified;
    void Members(MemberList& m) override;
};

struct BackupAppliedEvent : BackupAnalyticsEventBase {
    using BackupAnalyticsEventBase::BackupAnalyticsEventBase;
    EventInfo Info() const override;
};

struct BackupStatusRequestSentEvent : BackupAnalyticsEventBase {
    // Has to be declared, because the constructor below would otherwise suppress it.
    BackupStatusRequestSentEvent() = default;
    // SubmitStatus passes "Success" or "Failed", the values that the parameter's description
    // names.
    BackupStatusRequestSentEvent(const Message& message, std::string status)
        : BackupAnalyticsEventBase(message), Status(std::move(status)) {}
    RequiredParam<std::string> Status;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddBackupEvents(EventClasses& events);
}  // namespace support
