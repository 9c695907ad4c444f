// What others have sent to the player, and what waits to be used.
#pragma once
#include "cloud/accounts/Profile.h"
#include "foundation/events/event.h"

#include <memory>
#include <vector>

struct InboxItemSender {
    std::string Id;  // may be empty, as all else of somebody whom nobody knows any more
    ::Avatar Avatar;
    std::string Name;
};

struct IInboxItem {
    virtual ~IInboxItem() = default;
    virtual const std::string& ItemType() const = 0;  // "life"
    virtual InboxItemSender Sender() const = 0;
    virtual const std::string& Id() const = 0;
    // It is used. Whoever calls this gives the player what is in it, in the same frame.
    virtual void Consume() = 0;
};
using InboxItems = std::vector<std::shared_ptr<IInboxItem>>;

struct IInbox {
    virtual ~IInbox() = default;
    virtual const InboxItems& GetAll() const = 0;  // as the providers have them, the oldest first
    bool IsEmpty() const { return GetAll().empty(); }

    Event<> InboxUpdated;  // a synchronisation tells of itself twice
};

struct IInboxItemProvider {
    virtual ~IInboxItemProvider() = default;
    virtual InboxItems GetInboxItems() const = 0;
};

struct IInboxItemSynchronizer {
    virtual ~IInboxItemSynchronizer() = default;
    // While modules are built; it must live as long as the program.
    virtual void Register(IInboxItemProvider& inboxItemProvider) = 0;
    virtual void Synchronize() = 0;  // asks all providers again, for those whose items have changed
};
