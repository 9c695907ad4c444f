// Notifies listeners of a new session: after an update, or when the player has been away for a long
// time.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

#include <map>
#include <memory>
#include <string>

struct IActivityEvents;
struct ISystemInfo;
template <class T> struct IConfigGetter;
class MemberList;

struct GameSessionConfig {
    int PlayPauseForNewSession = 0;  // after this many seconds away, a new session begins
    void Members(MemberList& m);
};

struct IGameSessionManager {
    virtual ~IGameSessionManager() = default;
    Event<> NewSessionStarted;
    // Each recipient, identified by its address, handles the new session independently of the
    // others.
    virtual bool HasPendingSessionForRecipient(const void* recipient) const = 0;
    virtual void ConsumeSessionForRecipient(const void* recipient) = 0;
};

class GameSessionManager : public IGameSessionManager {
public:
    GameSessionManager(IConfigGetter<GameSessionConfig>& configuration,
                       const ISystemInfo& systemInfo, IActivityEvents& activity);

    bool HasPendingSessionForRecipient(const void* recipient) const override;
    void ConsumeSessionForRecipient(const void* recipient) override { pending_[recipient] = false; }
    void StartNewSession();

private:
    Routine CheckInFirstFrame();
    void CheckNewSession();
    void StoreTime() const;
    void StoreVersion() const;

    IConfigGetter<GameSessionConfig>& configuration_;
    const ISystemInfo& systemInfo_;
    std::map<const void*, bool> pending_;
    bool hasGottenNewSessionAfterBoot_ = false;
    Connection focus_, quit_;
    Fiber firstCheck_;
};
