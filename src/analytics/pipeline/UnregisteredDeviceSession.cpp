/*
 * Listens to the logger and adds up events in a stored record for as long as the device has no
 * install id. ResetSession has to run before the first of them, because the duration is measured
 * from startTime_, which is 0 until then.
 */
#include "UnregisteredDeviceSession.h"

#include "persistence/store/IInstallId.h"

void PersistedUnregisteredDeviceSession::Members(MemberList& m) {
    m("sessionId", LastSessionId);
    m("summedCount", LastSessionSummedCount);
    m("events", Events);
    m("sessionDuration", SessionDuration);
}

UnregisteredDeviceSession::UnregisteredDeviceSession(const ITimestampRepository& timestamps,
                                                     const IInstallId& installId,
                                                     EventLogger& logger)
    : timestamps_(timestamps),
      installId_(installId),
      logged_(logger.EventLogged.Connect(
          [this](const analytics::Event& event) { OnEventLogged(event.Name); })) {}

void UnregisteredDeviceSession::ResetSession(std::string sessionId) {
    startTime_ = timestamps_.GetCurrentTimestamp();
    // Assigns a whole new record with only the id given, so the counts and the duration go back to
    // 0. Read GetSessionInfo before this if the last session still matters.
    eventLog_.Change() = {.LastSessionId = std::move(sessionId)};
}

void UnregisteredDeviceSession::OnEventLogged(const std::string& eventName) {
    if (installId_.IsSet()) return;
    PersistedUnregisteredDeviceSession& log = eventLog_.Change();
    log.SessionDuration = timestamps_.GetCurrentTimestamp() - startTime_;
    ++log.Events[eventName];
    ++log.LastSessionSummedCount;
}
