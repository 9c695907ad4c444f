#include "Inbox.h"
#include "boot/di/Container.h"

void RegisterInbox(Container& c) {
    constexpr auto name = "InboxSystemBuilder";
    c.Add<InboxSystem>(name);
    c.Gives(name, &InboxSystem::inbox).As<IInbox>();
    c.Gives(name, &InboxSystem::inboxItemSynchronizer).As<IInboxItemSynchronizer>();
}
