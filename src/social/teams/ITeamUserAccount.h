// Who the player is among teams, and the own one as this device remembers it: it's there at once,
// also without a connection.
#pragma once
#include "Team.h"
#include "foundation/events/event.h"

namespace teams {
struct ITeamUserAccount {
    virtual ~ITeamUserAccount() = default;
    Event<> TeamChanged;  // its settings, by this player

    virtual const std::string& MyProfileId() const = 0;
    virtual const std::string& MyCountry() const = 0;
    virtual TeamUser MyTeamUser() const = 0;
    virtual Team MyTeam() const = 0;       // without an id if there is none
    virtual bool IsTeamKnown() const = 0;  // or that there is none: the service has told

    bool IsTeamMember() const { return MyTeam().Exists(); }
    bool IsTeamOwner() const {
        const std::string owner = MyTeam().OwnerId();
        return !owner.empty() && owner == MyProfileId();
    }

    // What the service has accepted.
    virtual void UpdateMyTeamSettingsLocally(const TeamSettings& settings) = 0;
};
}  // namespace teams
