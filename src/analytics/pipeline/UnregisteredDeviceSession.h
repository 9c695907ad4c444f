// Counts the events that a device without an install id logs in a session. If it still has no id in
// the next session, that one reports the count, because the events themselves may never arrive.
#pragma once
#include "EventLogger.h"
#include "persistence/store/DeferredRecord.h"

struct IInstallId;

struct PersistedUnregisteredDeviceSession {
    std::string LastSessionId;
    int LastSessionSummedCount = 0;
    std::map<std::string, int> Events;  // by name
    double SessionDuration = 0;         // seconds, up to the last event
    void Members(MemberList& m);
};

class UnregisteredDeviceSession {
public:
    UnregisteredDeviceSession(const ITimestampRepository& timestamps, const IInstallId& installId,
                              EventLogger& logger);

    const PersistedUnregisteredDeviceSession& GetSessionInfo() const { return eventLog_.Get(); }
    void ResetSession(std::string sessionId);

private:
    void OnEventLogged(const std::string& eventName);

    const ITimestampRepository& timestamps_;
    const IInstallId& installId_;
    DeferredRecord<PersistedUnregisteredDeviceSession> eventLog_{"korvane-analytics",
                                                                 "unregistered-device-session"};
    double startTime_ = 0;
    Connection logged_;
};
