#include "InboxCommands.h"
#include "ProfileInbox.h"
#include "boot/di/Container.h"

void RegisterProfileInbox(Container& c) {
    constexpr auto name = "ProfileInboxSystemBuilder";
    using ProfileInbox::ProfileInboxSystem;
    c.Add<ProfileInboxSystem, IRequestFactory, ICloudSynchronizer, IProfileAccess,
          IInboxItemSynchronizer>(name);
    c.Gives(name, &ProfileInboxSystem::consumer).As<IProfileInboxConsumer>();
    c.Gives(name, &ProfileInboxSystem::provider).As<IInboxItemProvider>();
    c.Gives(name, &ProfileInboxSystem::synchronizer).As<IProfileInboxSynchronizer>();
    c.AddClass<InboxCommands, Commands, IInbox>("InboxCommands");
}
