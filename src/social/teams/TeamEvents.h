// Events about the player's team.
#pragma once
#include "foundation/events/event.h"

namespace teams {
struct TeamSettings;

struct ITeamEvents {
    virtual ~ITeamEvents() = default;
    Event<> TeamChangedSinceLastSync;  // the player is in another team, or in none
    Event<> TeamReceived;  // the service has sent the team with its members, changed or not
    Event<> TeamsInitialized;
    Event<> PlayerJoinedTeam, PlayerLeftTeam;
    Event<const TeamSettings&> TeamEdited;
    Event<> ConnectionLost;  // and the player doesn't want to try again
};

struct TeamEvents final : ITeamEvents {};
}  // namespace teams
