// The talk with customer support as it was loaded last.
#pragma once
#include "Message.h"
#include "economy/items/ItemAmount.h"
#include "foundation/events/event.h"

#include <functional>

namespace support {
// Who gives the player what support has sent.
struct IAttachmentsListener {
    virtual ~IAttachmentsListener() = default;
    // All is there when this returns; the player may still be looking at it until the call comes.
    virtual void AttachmentClaimed(std::vector<ItemAmount> attachments,
                                   std::function<void()> claimedCelebrationCompleteCallback) = 0;
    virtual void AdsOffClaimed() = 0;  // from now on there are none
};

struct IConversations {
    virtual ~IConversations() = default;
    Event<> Loaded;
    Event<const Message&> AdsOffClaimed;
    Event<> AttachmentsClaimed;  // and the player has seen them

    // Until the next one is set. Before the first of this run, what the last one had.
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
    // The latest one, or none.
    virtual const Message* GetPendingBackup() const = 0;
};
}  // namespace support
