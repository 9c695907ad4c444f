// What customer support can give players for the season: the pass, and the points up to a stage.
#pragma once
#include "economy/grants/IGameItemConsumer.h"
#include "support/ISupportedAttachments.h"

struct ISeasonPassSupportedAttachments : ISupportedAttachments {};
struct ISeasonPassSupportedAttachmentConsumer : IAttachmentConsumer {};

class SeasonPassSupportedAttachments final : public ISeasonPassSupportedAttachments {
public:
    static constexpr auto BASE_ATTACHMENT_ID = "SeasonPass",
                          UNLOCK_PREMIUM_ATTACHMENT_ID = "SeasonPass.UnlockPremium",
                          UNLOCK_STAGE_ATTACHMENT_ID = "SeasonPass.UnlockStage";
    // The highest stage that customer support can choose. The gift gives nothing if the season in
    // the calendar doesn't have this stage. Stages count from 0, so the last of 30 is stage 29.
    static constexpr int lastStage = 30;

    std::vector<std::string> GetSupportedAttachments() const override;
    std::vector<AttachmentData> GetAttachmentData() const override;
};

// The pass and the points count as paid for, so if no season is on, the next one grants them.
class SeasonPassSupportedAttachmentConsumer final : public ISeasonPassSupportedAttachmentConsumer {
public:
    explicit SeasonPassSupportedAttachmentConsumer(const IGameItemConsumerRegistry& consumers)
        : consumers_(consumers) {}
    void AttachmentClaimed(std::vector<ItemAmount>& attachments) override;

private:
    void ConsumeAttachment(std::vector<ItemAmount>& attachments, std::string_view attachmentId,
                           GameItemAmount item);

    const IGameItemConsumerRegistry& consumers_;
};
