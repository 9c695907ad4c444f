// All kinds of gifts that support can send: the one that every game has, then this game's own.
#pragma once
#include "Message.h"
#include "support/ISupportedAttachments.h"

namespace support {
class DefaultSupportedAttachments final : public ISupportedAttachments {
public:
    DefaultSupportedAttachments() = default;
    explicit DefaultSupportedAttachments(const ISupportedAttachments& additional)
        : additional_(&additional) {}

    std::vector<std::string> GetSupportedAttachments() const override;
    std::vector<AttachmentData> GetAttachmentData() const override;

private:
    const ISupportedAttachments* additional_ = nullptr;  // only called once all modules exist
    std::vector<AttachmentData> defaultAttachments_ = {
        {.gameEnum = std::string(ADS_OFF),
         .name = "Ads off",
         .description = "Set the user to be a paying user, and thus the game stops displaying ads.",
         .maxAmount = 1,
         .type = AttachmentDisplayType::boolean}};
};
}  // namespace support
