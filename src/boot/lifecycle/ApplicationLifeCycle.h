// Tells of boot and of the player's return, and remembers whether the last run got as far as a
// completed boot.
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
    virtual void TransferSession() = 0;  // this run becomes the last one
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

// Whoever asks for the last run's outcome names this as a dependency: building it moves that
// outcome aside.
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
