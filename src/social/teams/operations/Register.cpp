/*
 * Registers the team system and its console commands with the container, and in two separate
 * functions the view that asks about switching teams and the analytics events of teams.
 */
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
    // These parts are members of the one TeamSystem added under this name, so whoever asks for one
    // of these interfaces shares the same system.
    c.Provides(name, &TeamSystem::teamDetails).As<TeamDetails>();
    c.Provides(name, &TeamSystem::teamEvents).As<ITeamEvents>();
    c.Provides(name, &TeamSystem::time).As<ITime>();
    c.Provides(name, &TeamSystem::teamUserAccount).As<ITeamUserAccount>();
    c.Provides(name, &TeamSystem::teamCloud).As<ITeamCloud>();
    c.Provides(name, &TeamSystem::teamSynchronizer).As<ITeamSynchronizer>();
    c.Provides(name, &TeamSystem::dialogDisplayer).As<IDialogDisplayer>();
    c.Provides(name, &TeamSystem::teamOperations).As<ITeamOperations>();
    // The types after TeamCommands follow the order of its constructor's parameters, so change
    // both together. IInbox is written with :: to choose the global type, as names from teams are
    // visible here too.
    c.AddClass<TeamCommands, Commands, ITeamOperations, ITeamSynchronizer, ITeamUserAccount,
               TeamDetails, ITeamBanners, DialogDisplayer, ::IInbox, IProfileInboxSynchronizer>(
         "TeamCommands")
        .As<TeamCommands>();
}

void RegisterTeamQuestion() { RegisterComponent<teams::SwitchTeamView>("SwitchTeamView"); }
void RegisterTeamAnalytics() { teams::AddTeamEvents(EventClasses::All()); }
