#include "TeamsBaseViewsSystem.h"

#include "TabSets.h"

namespace teams {
TeamsBaseViewsSystem::TeamsBaseViewsSystem(
    IViewPresentation& views, ITeamOperations& operations, ITeamUserAccount& account,
    ITeamSynchronizer& synchronizer, ITeamEvents& events, IDialogDisplayer& dialogs,
    const ITeamBanners& banners, const TeamDetails& details,
    const IConfigGetter<TeamConfig>& config, IMainProgressionModel& progression,
    const IInternetConnectionStatus& connection, IAccount& playerAccount,
    IProfileViews& profileViews, ISystemContentLoader& loader, ITabFactoryRegistry& tabs)
    : teamsAccessState(progression, config),
      services{views,   operations, account, synchronizer,     events,
               dialogs, banners,    details, teamsAccessState, {details, progression}},
      openTeamViewFlow(services, {connection, playerAccount, profileViews}, teamViewState),
      buttonServices{teamsAccessState, openTeamViewFlow, account, events, progression},
      teamsClientStatus(events, openTeamViewFlow, loader, connection, playerAccount) {
    using namespace ContentIdentifiers;
    const auto add = [&](const char* identifier, const std::string& name) {
        tabs.Register({identifier, "TeamMainAssets/TabButtons/" + name + "TabButton",
                       "TeamMainAssets/TabContent/" + name + "TabContent"});
    };
    add(ABOUT_IDENTIFIER, "About");
    add(CREATE_IDENTIFIER, "TeamCreation");
    add(JOIN_IDENTIFIER, "Join");
    add(OVERVIEW_IDENTIFIER, "Overview");
}
}  // namespace teams
