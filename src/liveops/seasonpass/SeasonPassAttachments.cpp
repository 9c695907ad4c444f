#include "SeasonPassAttachments.h"

#include "SeasonPassPurchaser.h"
#include "SeasonPassStages.h"

#include <algorithm>

using Supported = SeasonPassSupportedAttachments;

std::vector<std::string> SeasonPassSupportedAttachments::GetSupportedAttachments() const {
    return {UNLOCK_PREMIUM_ATTACHMENT_ID, UNLOCK_STAGE_ATTACHMENT_ID};
}

std::vector<AttachmentData> SeasonPassSupportedAttachments::GetAttachmentData() const {
    return {{.gameEnum = UNLOCK_PREMIUM_ATTACHMENT_ID,
             .name = "Unlock season pass",
             .description = "Unlocks the premium season pass",
             .displayGroupName = BASE_ATTACHMENT_ID,
             .maxAmount = 1,
             .type = AttachmentDisplayType::boolean},
            {.gameEnum = UNLOCK_STAGE_ATTACHMENT_ID,
             .name = "Unlock stage",
             .description = "Unlocks all the stages until the given number",
             .displayGroupName = BASE_ATTACHMENT_ID,
             .maxAmount = lastStage}};
}

// Grants the stage before the pass, so that the pass unlocks the rewards up to there.
void SeasonPassSupportedAttachmentConsumer::AttachmentClaimed(
    std::vector<ItemAmount>& attachments) {
    ConsumeAttachment(attachments, Supported::UNLOCK_STAGE_ATTACHMENT_ID,
                      {SeasonPassItemsFactory::CreateStageItem()});
    ConsumeAttachment(attachments, Supported::UNLOCK_PREMIUM_ATTACHMENT_ID,
                      {SeasonPassItemsFactory::CreateUnlockTierItem(), 1});
}

// If there are several attachments of a kind, only takes the first one.
void SeasonPassSupportedAttachmentConsumer::ConsumeAttachment(std::vector<ItemAmount>& attachments,
                                                              std::string_view attachmentId,
                                                              GameItemAmount item) {
    const auto found = std::ranges::find(attachments, attachmentId, &ItemAmount::itemId);
    if (found == attachments.end()) return;
    if (!item.amount) item.amount = found->amount;
    attachments.erase(found);
    if (IGameItemConsumer* const season = consumers_.TryGetConsumer(SeasonPassItemsFactory::domain))
        std::ignore = season->TryConsumeGameItem(item, SeasonPassPurchaser::descriptionOfOrigin);
}
