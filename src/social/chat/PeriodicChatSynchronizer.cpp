/*
 * Fetches the chat again and again while a team member has the team window open. Changes of either
 * view state start or stop the polling and choose its interval. The time of the last fetch is kept
 * outside the routine, so it survives a restart of the polling.
 */
#include "PeriodicChatSynchronizer.h"

#include "Chat.h"
#include "ViewChatState.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/TeamClock.h"
#include "social/teams/views/ITeamViewState.h"

namespace teams {
PeriodicChatSynchronizer::PeriodicChatSynchronizer(IChat& chat, ViewChatState& viewChatState,
                                                   const ITeamUserAccount& account,
                                                   ITeamViewState& teamViewState)
    : chat_(chat),
      viewChatState_(viewChatState),
      account_(account),
      teamViewState_(teamViewState),
      started_(chat.SynchronizationStarted.Connect(
          [this] { lastSynchronization_ = ITime::GetSecondsSinceSessionStart(); })),
      chatChanged_(viewChatState.StateChanged.Connect([this] { OnStateChanged(); })),
      windowChanged_(teamViewState.StateChanged.Connect([this] { OnStateChanged(); })) {}

void PeriodicChatSynchronizer::OnStateChanged() {
    constexpr double whileRead = 5, otherwise = 60;  // seconds
    if (!account_.IsTeamMember() || !teamViewState_.IsOpen()) return polling_.Terminate();
    // Starts over with the new interval: if the last fetch was 20 seconds ago, opening the chat
    // leads to a fetch at the next step, since 20 > 5.
    polling_.Start(Poll(viewChatState_.IsBeingViewed() ? whileRead : otherwise));
}

Routine PeriodicChatSynchronizer::Poll(double interval) {
    while (true) {
        // Comes first, so that the continue below also waits a step instead of looping forever.
        co_yield NextStep;
        if (!account_.IsTeamMember() ||  // the player may have left
            ITime::GetSecondsSinceSessionStart() - lastSynchronization_ <= interval)
            continue;
        chat_.StartSynchronizing();
        // Keeps fetches from overlapping if one takes longer than the interval.
        co_yield chat_.WaitForSynchronization();
    }
}
}  // namespace teams
