// Items that other players have sent to this one, and that haven't been used yet.
#pragma once
#include "cloud/accounts/Profile.h"
#include "foundation/events/event.h"

#include <memory>
#include <vector>

struct InboxItemSender {
    std::string Id;  // may be empty, like all other members, if the sender's profile is unknown
    ::Avatar Avatar;
    std::string Name;
};

struct IInboxItem {
    virtual ~IInboxItem() = default;
    virtual const std::string& ItemType() const = 0;  // "life"
    virtual InboxItemSender Sender() const = 0;
    virtual const std::string& Id() const = 0;
    // Uses the item up. The caller must give the player its contents in the same frame.
    virtual void Consume() = 0;
};
using InboxItems = std::vector<std::shared_ptr<IInboxItem>>;

struct IInbox {
    virtual ~IInbox() = default;
    virtual const InboxItems& GetAll() const = 0;  // grouped by provider
    bool IsEmpty() const { return GetAll().empty(); }

    Event<> InboxUpdated;  // a synchronisation may raise this twice
};

struct IInboxItemProvider {
    virtual ~IInboxItemProvider() = default;
    virtual InboxItems GetInboxItems() const = 0;
};

struct IInboxItemSynchronizer {
    virtual ~IInboxItemSynchronizer() = default;
    // Call this while modules are being built. The provider must live as long as the program.
    virtual void Register(IInboxItemProvider& inboxItemProvider) = 0;
    virtual void Synchronize() = 0;  // asks all providers for their items again
};
