// Lets customer support send a player to a level. The attachment "MainProgression" contains the
// level's number.
#pragma once
#include "IEndOfContentLevels.h"
#include "IMainProgressionModel.h"
#include "support/ISupportedAttachments.h"

struct IMainProgressionSupportedGameItems : ISupportedAttachments {};
// Adds nothing to its base. It's a type of its own under which the container can offer this
// consumer.
struct IMainProgressionAttachmentListener : IAttachmentConsumer {};

class MainProgressionSupportedGameItems : public IMainProgressionSupportedGameItems {
public:
    static constexpr const char* MAIN_PROGRESSION_ATTACHMENT_ID = "MainProgression";
    // Larger amounts are cut to this. The highest progress that can result is 999,999, which the
    // progress model accepts without clamping it again.
    static constexpr int maxLevelNumber = 1'000'000;

    std::vector<std::string> GetSupportedAttachments() const override;
    std::vector<AttachmentData> GetAttachmentData() const override;
};

class MainProgressionAttachmentListener : public IMainProgressionAttachmentListener {
public:
    MainProgressionAttachmentListener(IMainProgressionModelWriter& mainProgressionModel,
                                      IEndOfContentLevelsPersistenceWriter& persistenceWriter)
        : mainProgressionModel_(mainProgressionModel), persistenceWriter_(persistenceWriter) {}

    // Takes the first matching attachment out of the list and leaves the others. The amount is a
    // level number, not a quantity, and it may also move the player back.
    void AttachmentClaimed(std::vector<ItemAmount>& attachments) override;

private:
    IMainProgressionModelWriter& mainProgressionModel_;
    IEndOfContentLevelsPersistenceWriter& persistenceWriter_;
};
