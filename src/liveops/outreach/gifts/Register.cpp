#include "ClaimFlow.h"
#include "EngagementRewardsCommands.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterEngagementRewards(Container& c) {
    constexpr auto rewards = "EngagementRewardsSystemBuilder";
    using System = EngagementRewardsSystem;
    c.Add<System, IRequestFactory, IDeepLinkHandlersRegistry, IApplicationLifeCycleEvents>(rewards);
    c.Gives(rewards, &System::engagementRewards).As<IEngagementRewards>();
    c.Gives(rewards, &System::deepLinkHandler);
    c.AddClass<EngagementRewardsClientSystem, IEngagementRewards, EngagementRewardsDeepLinkHandler,
               PaidPresents, IViewPresentation, ISharedViewControllersFactory, IAnalytics,
               IPlacementRunnableRegistry, IMainFlowPlacementsInvoker>(
        "EngagementRewardsClientSystem");
    c.AddClass<EngagementRewardsCommands, Commands, IEngagementRewards>(
        "EngagementRewardsCommands");
}

void RegisterEngagementRewardsClasses() {
    RegisterComponent<EngagementRewardView>("EngagementRewardView");
    AddEngagementRewardsEvents(EventClasses::All());
}
