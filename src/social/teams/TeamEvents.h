// What happens to the player's team, for all who show it or go by it.
#pragma once
#include "foundation/events/event.h"

namespace teams {
struct TeamSettings;

struct ITeamEvents {
    virtual ~ITeamEvents() = default;
    Event<> TeamChangedSinceLastSync;  // it is another one than before, or none
    Event<> TeamTold;  // by the service, with all who are in it now; also without a change
    Event<> TeamsInitialized;
    Event<> PlayerJoinedTeam, PlayerLeftTeam;
    Event<const TeamSettings&> TeamEdited;
    Event<> ConnectionLost;  // and the player doesn't want to try again
};

struct TeamEvents final : ITeamEvents {};
}  // namespace teams
