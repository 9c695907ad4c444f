// Fetches the chat while the team window is open: every few seconds while the player reads it,
// otherwise once a minute.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/routine.h"

namespace teams {
class ViewChatState;
struct IChat;
struct ITeamUserAccount;
struct ITeamViewState;

class PeriodicChatSynchronizer {
public:
    PeriodicChatSynchronizer(IChat& chat, ViewChatState& viewChatState,
                             const ITeamUserAccount& account, ITeamViewState& teamViewState);

private:
    void OnStateChanged();
    Routine Poll(double interval);

    IChat& chat_;
    const ViewChatState& viewChatState_;
    const ITeamUserAccount& account_;
    const ITeamViewState& teamViewState_;
    double lastSynchronization_ = 0;  // start of the last one, no matter what started it
    const Connection started_, chatChanged_, windowChanged_;
    Fiber polling_;
};
}  // namespace teams
