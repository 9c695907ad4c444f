// The player's profile and team. The device stores the team, so it's known at once, even without a
// connection.
#pragma once
#include "Team.h"
#include "foundation/events/event.h"

namespace teams {
struct ITeamUserAccount {
    virtual ~ITeamUserAccount() = default;
    Event<> TeamChanged;  // the player has changed its settings

    virtual const std::string& MyProfileId() const = 0;
    virtual const std::string& MyCountry() const = 0;
    virtual TeamUser MyTeamUser() const = 0;
    virtual Team MyTeam() const = 0;       // its id is empty if there is none
    virtual bool IsTeamKnown() const = 0;  // the service has sent the team, or reported none

    bool IsTeamMember() const { return MyTeam().Exists(); }
    bool IsTeamOwner() const {
        const std::string owner = MyTeam().OwnerId();
        return !owner.empty() && owner == MyProfileId();
    }

    // Call this once the service has accepted the settings.
    virtual void UpdateMyTeamSettingsLocally(const TeamSettings& settings) = 0;
};
}  // namespace teams
