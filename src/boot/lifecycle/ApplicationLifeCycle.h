// Notifies modules when boot has completed and when the player returns, and remembers whether the
// last run completed its boot.
#pragma once
#include "IApplicationLifeCycleEvents.h"
#include "persistence/device/IActivityEvents.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct SessionDto {
    bool LastSessionCompletedBoot = false, CurrentSessionCompletedBoot = false;
    void Members(MemberList& m);
};

struct IBootSessionStore {
    virtual ~IBootSessionStore() = default;
    virtual void SetBootCompleted(bool completed) = 0;
    virtual void TransferSession() = 0;  // at the start: the stored run becomes the last one
    virtual bool DidCompleteBootstrappingPreviousSession() const = 0;
};

class BootSessionStore : public IBootSessionStore {
public:
    explicit BootSessionStore(ILocalStorageString& slot)
        : storage_(slot), session_(storage_.Load()) {}

    void SetBootCompleted(bool completed) override;
    void TransferSession() override;
    bool DidCompleteBootstrappingPreviousSession() const override {
        return session_.LastSessionCompletedBoot;
    }

private:
    LocalStorageJSONObject<SessionDto> storage_;
    SessionDto session_;
};

class ApplicationLifeCycleEvents : public IApplicationLifeCycleEvents {
public:
    ApplicationLifeCycleEvents(IBootSessionStore& store, IActivityEvents& activity);

    void BootWasCompleted() override;
    Routine WaitForPlayer(Routine question) override;
    bool DidCompleteBootstrappingPreviousSession() const override {
        return store_.DidCompleteBootstrappingPreviousSession();
    }

private:
    IBootSessionStore& store_;
    bool hasBooted_ = false;
    Connection resumed_;
};

// If you need to know whether the last run completed its boot, depend on this system: its
// constructor sets that result aside before this run overwrites it.
class ApplicationLifeCycleSystem {
public:
    explicit ApplicationLifeCycleSystem(IActivityEvents& activity);

private:
    PlayerPrefsSignedString slot_{"ApplicationLifeCycle", "BootSession"};
    BootSessionStore store_{slot_};

public:
    ApplicationLifeCycleEvents applicationLifeCycleEvents;

private:
    Connection bootCompleted_;
};
