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
    c.Provides(views, &Views::teamsAccessState).As<ITeamsAccessState>();
    c.Provides(views, &Views::teamViewState).As<ITeamViewState>();
    c.Provides(views, &Views::openTeamViewFlow).As<IOpenTeamViewFlow>();
    c.Provides(views, &Views::teamsClientStatus).As<ITeamsClientStatus>();
    c.Provides(views, &Views::teamScreens).As<TeamScreens>();
    c.Provides(views, &Views::buttonServices).As<OpenTeamsButtonServices>();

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
