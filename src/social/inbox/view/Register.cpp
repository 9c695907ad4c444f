#include "InboxRow.h"
#include "InboxTab.h"
#include "TeamInboxSystem.h"
#include "boot/di/Container.h"
#include "boot/lifecycle/ComponentInjector.h"
#include "engine/node/component_classes.h"

void RegisterTeamInbox(Container& c) {
    using namespace teams;
    constexpr auto name = "TeamInboxSystemBuilder";
    c.Add<TeamInboxSystem, ITeamOperations, ITeamUserAccount, ::IInbox, IProfileInboxSynchronizer,
          IProfileInboxConsumer, IInventoryManager, ILivesManager, TeamScreens,
          IVisualRewardFactory, IRewardWidgetControllerFactory, ITabFactoryRegistry, Commands>(
        name);
    c.Provides(name, &TeamInboxSystem::inbox).As<ITeamInbox>();
    c.Provides(name, &TeamInboxSystem::viewInboxState).As<ViewInboxState>();
    c.Provides(name, &TeamInboxSystem::services).As<InboxServices>();
    c.AddClass<PeriodicInboxStateSynchronizer, ITeamInbox, ViewInboxState, IAccount,
               ITeamsAccessState, ITeamViewState>("PeriodicInboxStateSynchronizer");
    c.AddClass<ComponentInjector<IInjectInbox, InboxServices>, InboxServices>(
        "TeamInboxLifecycleHandler");
}

void RegisterTeamInboxClasses() {
    using namespace teams;
    RegisterComponent<InboxRow>("InboxRow");
    RegisterComponent<InboxTab>("InboxTab");
    RegisterComponent<InboxTabButton>("InboxTabButton");
    RegisterComponent<LivesIcon>("LivesIcon");
}
