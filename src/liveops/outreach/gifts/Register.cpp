#include "ClaimFlow.h"
#include "EngagementRewardsCommands.h"
#include "analytics/events/EventClasses.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterEngagementRewards(Container& c) {
    constexpr auto rewards = "EngagementRewardsSystemBuilder";
    using System = EngagementRewardsSystem;
    c.Add<System, IRequestFactory, IDeepLinkHandlersRegistry, IApplicationLifeCycleEvents>(rewards);
    c.Provides(rewards, &System::engagementRewards).As<IEngagementRewards>();
    c.AddClass<EngagementRewardsClientSystem, IEngagementRewards, PaidPresents, IViewPresentation,
               ISharedViewControllersFactory, IAnalytics, IPlacementRunnableRegistry>(
        "EngagementRewardsClientSystem");
    c.AddClass<EngagementRewardsCommands, Commands, IEngagementRewards>(
        "EngagementRewardsCommands");
}

void RegisterEngagementRewardsClasses() {
    RegisterComponent<EngagementRewardView>("EngagementRewardView");
    AddEngagementRewardsEvents(EventClasses::All());
}
