// Fetches the player's own team from the service.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/fiber.h"
#include "social/teams/Team.h"

struct IAccount;
struct IAnalytics;
struct IApplicationLifeCycleEvents;

namespace teams {
class FoundingPrice;
class TeamCache;
struct ITeamCloud;
struct ITeamEvents;

struct TeamSynchronizeResult {
    bool WasSuccessful = false;
    bool TeamChanged = false;  // the player has joined, left or changed teams
    ::teams::Team Team;        // empty if it wasn't successful
};

struct ITeamSynchronizer {
    virtual ~ITeamSynchronizer() = default;
    virtual Routine Synchronize(EnumeratorResult<TeamSynchronizeResult> result) = 0;
};

// Reports to analytics whether the player is in a team: when the game starts, when the player
// returns to it, and when the team has been fetched.
class TeamStatusUpdater {
public:
    TeamStatusUpdater(ITeamCloud& cloud, const IAccount& account, IAnalytics& analytics,
                      IApplicationLifeCycleEvents& lifeCycle);
    void UpdateTeamStatus(const std::string& teamId);

private:
    Routine Update();

    ITeamCloud& cloud_;
    const IAccount& account_;
    IAnalytics& analytics_;
    const Connection booted_, returned_;
    Fiber fiber_;  // a new update replaces the last one
};

class TeamSynchronizer final : public ITeamSynchronizer {
public:
    TeamSynchronizer(ITeamCloud& cloud, TeamCache& cache, IAccount& account, ITeamEvents& events,
                     TeamStatusUpdater& status, FoundingPrice& price);

    Routine Synchronize(EnumeratorResult<TeamSynchronizeResult> result) override;

private:
    void OnProfileChanged();

    ITeamCloud& cloud_;
    TeamCache& cache_;
    const IAccount& account_;
    ITeamEvents& events_;
    TeamStatusUpdater& status_;
    FoundingPrice& price_;
    const Connection profileSynced_, loggedOut_;
    Fiber fiber_;
};

// The base class for things that are fetched repeatedly, such as a chat. A new synchronisation
// replaces the one that is running.
class SynchronizerBase {
public:
    virtual ~SynchronizerBase() = default;
    Event<> SynchronizationStarted;
    Event<> SynchronizationEnded;  // not raised if the synchronisation was stopped or replaced

    void StartSynchronizing() { fiber_.Start(Run()); }
    void StopSynchronizing() { fiber_.Terminate(); }
    Routine WaitForSynchronization() {
        while (!fiber_.IsTerminated()) co_yield NextStep;
    }

protected:
    virtual Routine Synchronize() = 0;

private:
    Routine Run() {
        SynchronizationStarted.Raise();
        co_yield Synchronize();
        SynchronizationEnded.Raise();
    }
    Fiber fiber_;
};
}  // namespace teams
