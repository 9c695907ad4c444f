// The conversation with customer support, as it was last loaded.
#pragma once
#include "Message.h"
#include "economy/items/ItemAmount.h"
#include "foundation/events/event.h"

#include <functional>

namespace support {
// Gives the player what support has sent.
struct IAttachmentsListener {
    virtual ~IAttachmentsListener() = default;
    // Grants everything before it returns. The callback runs once the player has seen it.
    virtual void AttachmentClaimed(std::vector<ItemAmount> attachments,
                                   std::function<void()> claimedCelebrationCompleteCallback) = 0;
    virtual void AdsOffClaimed() = 0;  // from now on the game shows no ads
};

struct IConversations {
    virtual ~IConversations() = default;
    Event<> Loaded;
    Event<const Message&> AdsOffClaimed;
    Event<> AttachmentsClaimed;  // raised when the player has seen them

    // Valid until the next Set. Before the first Set in this run, returns what the last run has
    // stored.
    virtual const Conversation& GetConversation() const = 0;
    virtual bool WasLoaded() const = 0;
    virtual void Set(Conversation conversation) = 0;
    virtual void NotifyClaimed(std::vector<ItemAmount> attachments) = 0;

    virtual bool IsAttachmentSupported(const Attachment& attachment) const = 0;
    virtual bool IsAttachmentRenderable(const Attachment& attachment) const = 0;
    int CountUnread() const {
        int unread = 0;
        for (const Message& message : GetConversation().Messages) unread += !message.Read;
        return unread;
    }
    // The message with the latest pending backup, or null.
    virtual const Message* GetPendingBackup() const = 0;
};
}  // namespace support
