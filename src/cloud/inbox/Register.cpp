#include "InboxCommands.h"
#include "ProfileInbox.h"
#include "boot/di/Container.h"

void RegisterProfileInbox(Container& c) {
    constexpr auto name = "ProfileInboxSystemBuilder";
    using ProfileInbox::ProfileInboxSystem;
    c.Add<ProfileInboxSystem, IRequestFactory, ICloudSynchronizer, IProfileAccess,
          IInboxItemSynchronizer>(name);
    c.Provides(name, &ProfileInboxSystem::consumer).As<IProfileInboxConsumer>();
    c.Provides(name, &ProfileInboxSystem::provider).As<IInboxItemProvider>();
    c.Provides(name, &ProfileInboxSystem::synchronizer).As<IProfileInboxSynchronizer>();
    c.AddClass<InboxCommands, Commands, IInbox>("InboxCommands");
}
