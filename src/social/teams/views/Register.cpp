#include "BannerSelectView.h"
#include "OpenTeamsButton.h"
#include "SearchView.h"
#include "TabContents.h"
#include "TabSets.h"
#include "TeamForm.h"
#include "TeamPlacements.h"
#include "TeamScreen.h"
#include "TeamsBaseViewsSystem.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"

void RegisterTeamViews(Container& c) {
    using namespace teams;
    c.AddClass<TabFactoryRegistry>("TabFactoryRegistry").As<ITabFactoryRegistry>();
    c.AddClass<TeamTabEvents>("TeamTabEvents").As<ITeamTabEvents>();

    constexpr auto views = "TeamsBaseViewsSystemBuilder";
    using Views = TeamsBaseViewsSystem;
    c.Add<Views, IViewPresentation, ITeamOperations, ITeamUserAccount, ITeamSynchronizer,
          ITeamEvents, IDialogDisplayer, ITeamBanners, TeamDetails, IConfigGetter<TeamConfig>,
          IMainProgressionModel, IInternetConnectionStatus, IAccount, IProfileViews,
          ISystemContentLoader, ITabFactoryRegistry>(views);
    c.Gives(views, &Views::teamsAccessState).As<ITeamsAccessState>();
    c.Gives(views, &Views::teamViewState).As<ITeamViewState>();
    c.Gives(views, &Views::openTeamViewFlow).As<IOpenTeamViewFlow>();
    c.Gives(views, &Views::teamsClientStatus).As<ITeamsClientStatus>();
    c.Gives(views, &Views::teamScreens).As<TeamScreens>();
    c.Gives(views, &Views::buttonServices).As<OpenTeamsButtonServices>();

    c.AddClass<ComponentInjector<IInjectTabs, ITabFactoryRegistry, ITeamTabEvents>,
               ITabFactoryRegistry, ITeamTabEvents>("TabSetLifecycleHandler");
    c.AddClass<ComponentInjector<IInjectTeamWindow, TeamScreens>, TeamScreens>(
        "TeamWindowLifecycleHandler");
    c.AddClass<ComponentInjector<IInjectOpenTeamsButton, OpenTeamsButtonServices,
                                 IConfigurationRepository>,
               OpenTeamsButtonServices, IConfigurationRepository>(
        "OpenTeamViewButtonControllerLifecycleHandler");
    c.AddClass<TeamIntroPlacementRunnable, ITeamsAccessState, IOpenTeamViewFlow, ITeamUserAccount,
               IFeatureCalendar, IPlacementRunnableRegistry>("TeamsPlacementSystemBuilder");
    c.AddClass<RequestLives, ITeamsAccessState, IOpenTeamViewFlow>("RequestLives")
        .As<IRequestLives>();
}

void RegisterTeamViewClasses() {
    using namespace teams;
    RegisterComponent<AboutTab>("AboutTab");
    RegisterComponent<AboutTeamView>("AboutTeamView");
    RegisterComponent<BannerSelectorWidget>("BannerSelectorWidget");
    RegisterComponent<BannerSelectView>("BannerSelectView");
    RegisterComponent<JoinTab>("JoinTab");
    RegisterComponent<LeaveView>("LeaveView");
    RegisterComponent<MemberRow>("MemberRow");
    RegisterComponent<OpenTeamsButton>("OpenTeamsButton");
    RegisterComponent<OverviewTab>("OverviewTab");
    RegisterComponent<SearchView>("SearchView");
    RegisterComponent<TabButton>("TabButton");
    RegisterComponent<TabSetWidget>("TabSetWidget");
    RegisterComponent<TeamCreationTab>("TeamCreationTab");
    RegisterComponent<TeamForm>("TeamForm");
    RegisterComponent<TeamScreen>("TeamScreen");
    RegisterComponent<TeamView>("TeamView");
}
