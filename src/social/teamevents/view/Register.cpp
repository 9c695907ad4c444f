#include "TeamCollectionMainViewUxData.h"
#include "TeamCollectionSystem.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "social/teamevents/TeamCollectionEvents.h"

namespace {
class TeamCollectionLeaveTeamWidgetHandler
    : ComponentLifecycleHandler<TeamCollectionLeaveTeamWidget> {
public:
    explicit TeamCollectionLeaveTeamWidgetHandler(const TeamCollectionRun& run)
        : ComponentLifecycleHandler(InitializationTiming::Creation), run_(run) {}

private:
    void InitializeComponent(TeamCollectionLeaveTeamWidget& widget) override {
        widget.ChangeVisibility(run_.HasActiveFeature() && run_.HasJoined());
    }
    const TeamCollectionRun& run_;
};
}  // namespace

void RegisterTeamCollection(Container& c) {
    AddSection<TeamCollectionConfig>(c, "TeamCollection");
    c.AddClass<TeamCollectionRun, IFeatureManager, IAccount>("TeamCollectionRun")
        .As<TeamCollectionRun>();
    c.AddClass<TeamCollectionStandings, TeamCollectionRun, IAccount, IRequestFactory,
               IConfigGetter<TeamCollectionConfig>, teams::ITeamUserAccount,
               teams::ITeamSynchronizer, IInternetConnectionStatus, IAnalytics,
               IGameItemConsumerRegistry, ICloudSynchronizer>("TeamCollectionStandings")
        .As<TeamCollectionStandings>();
    c.AddClass<TeamCollectionTeams, teams::ITeamUserAccount, teams::ITeamsClientStatus,
               teams::IOpenTeamViewFlow, teams::IDialogDisplayer, teams::ITeamOperations,
               teams::ITeamEvents>("TeamCollectionTeams")
        .As<TeamCollectionTeams>();
    c.AddClass<TeamCollectionLevels, ILevelRewardsModifiersMultiplierForCurrentAttempt,
               ILevelRewardsModifiersAffectedItemsProviderRegistryWriter, ILevelSessionEvents,
               IConsequenceRegistry>("TeamCollectionLevels")
        .As<TeamCollectionLevels>();
    c.AddClass<TeamCollectionShow, IViewPresentation, IVisualRewardFactory, IRewardFlowFactory,
               IFeatureSideButtonsRefresher, IFeatureTimerRegistry, IViewStack,
               IMainViewController>("TeamCollectionShow")
        .As<TeamCollectionShow>();
    c.AddClass<TeamCollectionSystem, TeamCollectionRun, TeamCollectionStandings,
               TeamCollectionTeams, TeamCollectionLevels, TeamCollectionShow,
               ProgressionFeatureThemes, ProgressionFeatureFactory, IGameItemsDistributor,
               IUserSettings, IInternetConnectionStatus, Commands>("TeamCollectionSystem");
    c.AddClass<TeamCollectionLeaveTeamWidgetHandler, TeamCollectionRun>(
        "TeamCollectionLeaveTeamWidgetHandler");
}

void RegisterTeamCollectionClasses() {
    RegisterComponent<TeamCollectionConsequenceToken>("TeamCollectionConsequenceToken");
    RegisterComponent<TeamCollectionFeatureButton>("TeamCollectionFeatureButton");
    RegisterComponent<TeamCollectionLeaveTeamWidget>("TeamCollectionLeaveTeamWidget");
    RegisterComponent<TeamCollectionMainView>("TeamCollectionMainView");
    RegisterComponent<TeamCollectionMemberRow>("TeamCollectionMemberRow");
    RegisterComponent<TeamCollectionMilestoneChest>("TeamCollectionMilestoneChest");
    RegisterComponent<TeamCollectionScreen>("TeamCollectionScreen");
    RegisterComponent<TeamCollectionShelf>("TeamCollectionShelf");
    RegisterComponent<TeamCollectionShelves>("TeamCollectionShelves");
    RegisterData<TeamCollectionMainViewUxData>(TeamCollectionMainViewUxData::path);
    AddTeamCollectionEvents(EventClasses::All());
}
