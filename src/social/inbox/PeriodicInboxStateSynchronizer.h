// Regularly asks the service for new items, unless the player is looking at the inbox. Remembers
// the time of the last item received, even after a restart.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/routine.h"
#include "persistence/store/KorvanePlayerPrefs.h"

struct IAccount;

namespace teams {
struct ITeamInbox;
struct ITeamViewState;
struct ITeamsAccessState;

class ViewInboxState {
public:
    Event<> StateChanged;
    bool IsBeingViewed() const { return isBeingViewed_; }
    void SetIsBeingViewed(bool isBeingViewed) {
        if (std::exchange(isBeingViewed_, isBeingViewed) != isBeingViewed) StateChanged.Raise();
    }

private:
    bool isBeingViewed_ = false;
};

class PeriodicInboxStateSynchronizer {
public:
    PeriodicInboxStateSynchronizer(ITeamInbox& inbox, ViewInboxState& viewInboxState,
                                   const IAccount& account, const ITeamsAccessState& access,
                                   ITeamViewState& teamViewState);

private:
    void OnItemsUpdated();
    void OnStateChanged();
    Routine Poll(double interval);

    ITeamInbox& inbox_;
    const ViewInboxState& viewInboxState_;
    const IAccount& account_;
    const ITeamsAccessState& access_;
    const ITeamViewState& teamViewState_;
    PlayerPrefsSignedString lastReceived_{"Team", "LastReceivedInboxItemTimestamp"};
    Connection connections_[4];
    Fiber polling_;
};
}  // namespace teams
