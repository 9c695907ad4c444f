// The views that open from the team window. Each routine ends when its view is closed. A view also
// closes when its caller ends, or when the player has given up on the connection. There is a single
// TeamScreens, which exists as long as the game.
#pragma once
#include "TeamWindowServices.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "social/teams/Team.h"

template <class T> class Ref;

namespace teams {
class AboutTeamView;

class TeamScreens {
public:
    explicit TeamScreens(const TeamWindowServices& services) : services_(services) {}
    const TeamWindowServices& Services() const { return services_; }

    Routine ShowAboutTeamView(std::string teamId) const;
    Routine ShowSearchView() const;
    Routine ShowEditView() const;
    Routine ShowLeaveView(EnumeratorResult<bool> leaves) const;
    // The result is the id of the chosen banner, or empty. The current banner has a check mark.
    Routine ShowBannerSelectView(std::string selected, std::string current,
                                 EnumeratorResult<std::string> result) const;

private:
    Routine ShowOwnTeam(Ref<AboutTeamView> view) const;
    Routine ShowOtherTeam(Ref<AboutTeamView> view, std::string teamId) const;

    const TeamWindowServices& services_;
};
}  // namespace teams
