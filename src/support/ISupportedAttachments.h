// Gifts that customer support can attach to a message. Each module lists its own kinds, and is
// notified when the player claims them.
#pragma once
#include "economy/items/ItemAmount.h"
#include "foundation/records/type_name.h"

NAMED_ENUM(AttachmentDisplayType, number, boolean, time)

struct AttachmentData {
    std::string gameEnum;  // the attachment's name in messages
    std::string name, description;
    int displayGroup = 0;
    std::string displayGroupName;
    int maxAmount = 500;
    AttachmentDisplayType type = AttachmentDisplayType::number;
    std::string typeName = {};  // the type's name, as written to JSON

    void Members(MemberList& m) {
        m("gameEnum", gameEnum);
        m("name", name);
        m("description", description);
        m("displayGroup", displayGroup);
        m("displayGroupName", displayGroupName);
        m("maxAmount", maxAmount);
        m("type", typeName);
    }
    void BeforeMembersWritten() {
        if (typeName.empty()) typeName = NameOfChoice(type);
    }
};

// All gifts that the service's desk can choose from.
struct AttachmentCatalogue {
    static constexpr auto path = "Service/Gifts";
    std::vector<AttachmentData> gifts;

    void Members(MemberList& m) { m("gifts", gifts); }
};

struct ISupportedAttachments {
    virtual ~ISupportedAttachments() = default;
    virtual std::vector<std::string> GetSupportedAttachments() const = 0;
    virtual std::vector<AttachmentData> GetAttachmentData() const = 0;
};

struct IAttachmentConsumer {
    virtual ~IAttachmentConsumer() = default;
    // Handles the module's own attachments, and removes them from the list.
    virtual void AttachmentClaimed(std::vector<ItemAmount>& attachments) = 0;
};
