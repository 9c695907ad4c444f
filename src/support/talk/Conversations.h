#pragma once
#include "IConversations.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

struct ISupportedAttachments;

namespace support {
class Conversations final : public IConversations {
public:
    Conversations(IAttachmentsListener& attachmentsListener,
                  const ISupportedAttachments& supportedAttachments)
        : attachmentsListener_(attachmentsListener), supportedAttachments_(supportedAttachments) {}

    const Conversation& GetConversation() const override { return conversation_; }
    bool WasLoaded() const override { return wasLoaded_; }
    void Set(Conversation conversation) override;
    void NotifyClaimed(std::vector<ItemAmount> attachments) override;
    bool IsAttachmentSupported(const Attachment& attachment) const override;
    bool IsAttachmentRenderable(const Attachment& attachment) const override {
        return attachment.Name != ADS_OFF;
    }
    const Message* GetPendingBackup() const override;
    void Clear();

private:
    void StoreNewestMessages();

    IAttachmentsListener& attachmentsListener_;
    const ISupportedAttachments& supportedAttachments_;
    PlayerPrefsSignedString slot_{"UserSupport", "Letters"};
    LocalStorageJSONObject<Conversation> storage_{slot_};
    Conversation conversation_ = storage_.Load();
    bool wasLoaded_ = false;
};

// Keeps only the claimed attachments that this game can give and show.
struct AttachmentsConverter {
    static std::vector<ItemAmount> ConvertToFilteredItemAmounts(
        const std::vector<Attachment>& attachments, const IConversations& conversations);
};
}  // namespace support
