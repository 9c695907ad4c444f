#include "SwitchTeamView.h"
#include "TeamCommands.h"
#include "TeamSystem.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "social/teams/TeamAnalytics.h"
#include "social/teams/banners/TeamBanners.h"

void RegisterTeams(Container& c) {
    using namespace teams;
    AddSection<TeamConfig>(c, "Teams");
    constexpr auto name = "TeamSystemBuilder";
    c.Add<TeamSystem, IAccount, IRequestFactory, IConfigGetter<TeamConfig>,
          IApplicationLifeCycleEvents, IAnalytics, IInventoryManager, ISharedViewControllersFactory,
          ICloudResponseEvents, IViewPresentation>(name);
    c.Gives(name, &TeamSystem::teamDetails).As<TeamDetails>();
    c.Gives(name, &TeamSystem::teamEvents).As<ITeamEvents>();
    c.Gives(name, &TeamSystem::time).As<ITime>();
    c.Gives(name, &TeamSystem::teamUserAccount).As<ITeamUserAccount>();
    c.Gives(name, &TeamSystem::teamCloud).As<ITeamCloud>();
    c.Gives(name, &TeamSystem::teamSynchronizer).As<ITeamSynchronizer>();
    c.Gives(name, &TeamSystem::dialogDisplayer).As<IDialogDisplayer>();
    c.Gives(name, &TeamSystem::teamOperations).As<ITeamOperations>();
    c.AddClass<TeamCommands, Commands, ITeamOperations, ITeamSynchronizer, ITeamUserAccount,
               TeamDetails, ITeamBanners, DialogDisplayer, ::IInbox, IProfileInboxSynchronizer>(
         "TeamCommands")
        .As<TeamCommands>();
}

void RegisterTeamQuestion() { RegisterComponent<teams::SwitchTeamView>("SwitchTeamView"); }
void RegisterTeamAnalytics() { teams::AddTeamEvents(EventClasses::All()); }
