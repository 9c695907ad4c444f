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
    c.AddClass<InboxCommands, Commands, IInbox, IInventoryManager, ILivesManager>("InboxCommands");
}
