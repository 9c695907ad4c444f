#include "PeriodicInboxStateSynchronizer.h"

#include "TeamInbox.h"
#include "cloud/accounts/IAccount.h"
#include "social/teams/TeamClock.h"
#include "social/teams/views/ITeamViewState.h"
#include "social/teams/views/ITeamsAccessState.h"

namespace teams {
PeriodicInboxStateSynchronizer::PeriodicInboxStateSynchronizer(ITeamInbox& inbox,
                                                               ViewInboxState& viewInboxState,
                                                               const IAccount& account,
                                                               const ITeamsAccessState& access,
                                                               ITeamViewState& teamViewState)
    : inbox_(inbox),
      viewInboxState_(viewInboxState),
      account_(account),
      access_(access),
      teamViewState_(teamViewState),
      connections_{inbox.ItemsUpdated.Connect([this] { OnItemsUpdated(); }),
                   inbox.StateChanged.Connect([this] { OnStateChanged(); }),
                   viewInboxState.StateChanged.Connect([this] { OnStateChanged(); }),
                   teamViewState.StateChanged.Connect([this] { OnStateChanged(); })} {}

void PeriodicInboxStateSynchronizer::OnItemsUpdated() {
    lastReceived_.Save(inbox_.GetLatestReceivedItem().CreatedAt);
}

// Polling that is already running keeps its interval.
void PeriodicInboxStateSynchronizer::OnStateChanged() {
    constexpr double whileOpen = 60, otherwise = 300;  // seconds
    if (!access_.IsAvailable() || !account_.HasValidProfile() || viewInboxState_.IsBeingViewed())
        return polling_.Terminate();
    if (polling_.IsTerminated())
        polling_.Start(Poll(teamViewState_.IsOpen() ? whileOpen : otherwise));
}

Routine PeriodicInboxStateSynchronizer::Poll(double interval) {
    while (true) {
        co_yield inbox_.UpdateUnreadItemsCount(lastReceived_.Load());
        const double updated = ITime::GetSecondsSinceSessionStart();
        do co_yield NextStep;
        while (ITime::GetSecondsSinceSessionStart() - updated < interval);
    }
}
}  // namespace teams
