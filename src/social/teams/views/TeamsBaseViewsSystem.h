#pragma once
#include "OpenTeamsButton.h"
#include "TeamScreens.h"
#include "TeamWindow.h"

namespace teams {
class ITabFactoryRegistry;

class TeamsBaseViewsSystem {
public:
    TeamsBaseViewsSystem(IViewPresentation& views, ITeamOperations& operations,
                         ITeamUserAccount& account, ITeamSynchronizer& synchronizer,
                         ITeamEvents& events, IDialogDisplayer& dialogs,
                         const ITeamBanners& banners, const TeamDetails& details,
                         const IConfigGetter<TeamConfig>& config,
                         IMainProgressionModel& progression,
                         const IInternetConnectionStatus& connection, IAccount& playerAccount,
                         IProfileViews& profileViews, ISystemContentLoader& loader,
                         ITabFactoryRegistry& tabs);

    TeamsAccessState teamsAccessState;
    TeamViewState teamViewState;
    const TeamWindowServices services;
    TeamScreens teamScreens{services};
    OpenTeamViewFlow openTeamViewFlow;
    OpenTeamsButtonServices buttonServices;
    TeamsClientStatus teamsClientStatus;
};
}  // namespace teams
