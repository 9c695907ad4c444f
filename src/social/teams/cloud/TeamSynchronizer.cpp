/*
 * Keeps the cached team in step with the signed-in profile and reports team membership to
 * analytics. A change of profile empties the cache, then starts a fetch if the new profile is
 * valid. A fetch updates the cache, the founding price, the analytics status and the caller's
 * result in turn, and raises its events last, so that handlers find the new state. Both classes
 * run the work they start themselves on their own fiber, where a new start replaces the running
 * one.
 */
#include "TeamSynchronizer.h"

#include "FoundingPrice.h"
#include "ITeamCloud.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/accounts/IAccount.h"
#include "social/teams/TeamAnalytics.h"
#include "social/teams/TeamEvents.h"
#include "social/teams/TeamUserAccount.h"

namespace teams {
// ---------------------------------------------------------------- analytics
TeamStatusUpdater::TeamStatusUpdater(ITeamCloud& cloud, const IAccount& account,
                                     IAnalytics& analytics, IApplicationLifeCycleEvents& lifeCycle)
    : cloud_(cloud),
      account_(account),
      analytics_(analytics),
      booted_(lifeCycle.BootCompleted.Connect([this] { fiber_.Start(Update()); })),
      returned_(
          lifeCycle.ApplicationWillEnterForeground.Connect([this] { fiber_.Start(Update()); })) {}

// Logs nothing without a valid profile or if the request fails, so a lost connection isn't
// reported as having no team.
Routine TeamStatusUpdater::Update() {
    if (!account_.HasValidProfile()) co_return;
    // Const, yet filled by the request: the copy that is passed on shares its value with this one.
    const CloudAnswer<std::string> id;
    co_yield cloud_.GetUserTeamId(id);
    if (id.value.DidCompleteWithoutErrors()) UpdateTeamStatus(id.value.value);
}

void TeamStatusUpdater::UpdateTeamStatus(const std::string& teamId) {
    TeamStatusEvent event;
    event.ProfileId = account_.GetProfile().Id;
    event.IsInTeam = !teamId.empty();
    event.TeamId = teamId;
    analytics_.LogEvent(event);
}

// ---------------------------------------------------------------- the player's team
TeamSynchronizer::TeamSynchronizer(ITeamCloud& cloud, TeamCache& cache, IAccount& account,
                                   ITeamEvents& events, TeamStatusUpdater& status,
                                   FoundingPrice& price)
    : cloud_(cloud),
      cache_(cache),
      account_(account),
      events_(events),
      status_(status),
      price_(price),
      profileSynced_(account.ProfileSynced.Connect([this] { OnProfileChanged(); })),
      loggedOut_(account.LoggedOut.Connect([this] { OnProfileChanged(); })) {}

// If the player has signed out or another one has signed in, reports at once that the old team is
// gone, even without a connection.
void TeamSynchronizer::OnProfileChanged() {
    // The cache remembers whose team it holds. If the same profile is synced again, nothing is
    // cleared or fetched.
    if (account_.GetProfile().Id == cache_.ProfileId()) return;
    if (cache_.GetCachedTeam().Exists()) {
        // Must come before the event, so that handlers that read the cache no longer find the old
        // team. The fetch below then compares with an empty cache, so a new player who has a team
        // causes a second change event.
        cache_.SetCachedTeam({}, "");
        events_.TeamChangedSinceLastSync.Raise();
    }
    if (account_.HasValidProfile()) fiber_.Start(Synchronize({}));
}

Routine TeamSynchronizer::Synchronize(EnumeratorResult<TeamSynchronizeResult> result) {
    // Clears what an earlier run may have left, so that the early return below reports a failure.
    result.value = {};
    // A copy, because it's compared with the current profile after the wait.
    const std::string profileId = account_.GetProfile().Id;
    // Read before the wait, so that the price gets the moment of the question, not that of the
    // answer.
    const FoundingPrice::Moment asked = price_.CurrentMoment();
    const CloudAnswer<Team> fetched;
    co_yield cloud_.GetUserTeam({}, fetched);
    // Ignores the answer if it failed, or if the player's profile has changed in the meantime.
    if (!fetched.value.DidCompleteWithoutErrors() || profileId != account_.GetProfile().Id)
        co_return;
    const Team team = fetched.value.value;
    // Must be read before the cache is overwritten, or the team would be compared with itself.
    // Only ids count: if "7" is cached and "7" arrives with a new name, only TeamReceived is
    // raised, but if "9" arrives, both events are.
    const bool hasChanged = cache_.GetCachedTeam().Id() != team.Id();
    cache_.SetCachedTeam(team, profileId);
    price_.OnTeamReceived(team, profileId, asked);
    status_.UpdateTeamStatus(team.Id());
    result.value = {true, hasChanged, team};
    events_.TeamReceived.Raise();
    if (hasChanged) events_.TeamChangedSinceLastSync.Raise();
}
}  // namespace teams
