#include "Conversations.h"

#include "support/ISupportedAttachments.h"

#include <algorithm>

namespace support {
// Raises AdsOffClaimed with each load until the service lists the gift as claimed.
void Conversations::Set(Conversation conversation) {
    conversation_ = std::move(conversation);
    wasLoaded_ = true;
    for (const Message& message : std::vector(conversation_.Messages)) {
        if (!message.HasUnclaimedAdsOff()) continue;
        attachmentsListener_.AdsOffClaimed();
        AdsOffClaimed.Raise(message);
    }
    for (Message& message : conversation_.Messages)
        std::erase_if(message.Attachments, [this](const Attachment& one) {
            return !IsAttachmentSupported(one) || !IsAttachmentRenderable(one);
        });
    StoreNewestMessages();
    Loaded.Raise();
}

// Stores the newest messages, for reading them offline. Leaves out older saves, because they can't
// be restored offline.
void Conversations::StoreNewestMessages() {
    constexpr std::ptrdiff_t remembered = 50;
    const auto& all = conversation_.Messages;
    Conversation newest{{all.end() - std::min(std::ssize(all), remembered), all.end()}};
    for (Message& message : newest.Messages) message.Backup.reset();
    storage_.Save(newest);
}

void Conversations::Clear() {
    conversation_ = {};
    wasLoaded_ = false;
    slot_.Delete();
}

void Conversations::NotifyClaimed(std::vector<ItemAmount> attachments) {
    attachmentsListener_.AttachmentClaimed(std::move(attachments),
                                           [this] { AttachmentsClaimed.Raise(); });
}

bool Conversations::IsAttachmentSupported(const Attachment& attachment) const {
    return std::ranges::count(supportedAttachments_.GetSupportedAttachments(), attachment.Name) > 0;
}

const Message* Conversations::GetPendingBackup() const {
    const auto& all = conversation_.Messages;
    const auto latest =
        std::find_if(all.rbegin(), all.rend(), std::mem_fn(&Message::HasPendingBackup));
    return latest == all.rend() ? nullptr : &*latest;
}

std::vector<ItemAmount> AttachmentsConverter::ConvertToFilteredItemAmounts(
    const std::vector<Attachment>& attachments, const IConversations& conversations) {
    std::vector<ItemAmount> amounts;
    for (const Attachment& one : attachments)
        if (one.Claimed && one.Amount >= 0 && conversations.IsAttachmentSupported(one) &&
            conversations.IsAttachmentRenderable(one))
            amounts.push_back({one.Name, one.Amount});
    return amounts;
}
}  // namespace support
