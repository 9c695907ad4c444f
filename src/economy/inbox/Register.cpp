#include "Inbox.h"
#include "boot/di/Container.h"

void RegisterInbox(Container& c) {
    constexpr auto name = "InboxSystemBuilder";
    c.Add<InboxSystem>(name);
    c.Provides(name, &InboxSystem::inbox).As<IInbox>();
    c.Provides(name, &InboxSystem::inboxItemSynchronizer).As<IInboxItemSynchronizer>();
}
