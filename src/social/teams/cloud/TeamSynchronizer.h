// Brings the player's own team from the service.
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
    bool TeamChanged = false;  // it is another one than before, or none
    ::teams::Team Team;        // none if it wasn't successful
};

struct ITeamSynchronizer {
    virtual ~ITeamSynchronizer() = default;
    virtual Routine Synchronize(EnumeratorResult<TeamSynchronizeResult> result) = 0;
};

// Tells analytics whether the player is in a team: at each start, and when he comes back.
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
    Fiber fiber_;  // the latest one counts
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

// For what asks the service again and again, such as a chat: one run at a time, the latest.
class SynchronizerBase {
public:
    virtual ~SynchronizerBase() = default;
    Event<> SynchronizationStarted;
    Event<> SynchronizationEnded;  // not of a run that another one has replaced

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
