/*
 * Offers one attachment to support and, when it's claimed, sends the player to the level given by
 * its amount.
 */
#include "MainProgressionAttachments.h"

#include <algorithm>

using SupportedItems = MainProgressionSupportedGameItems;

std::vector<std::string> SupportedItems::GetSupportedAttachments() const {
    return {MAIN_PROGRESSION_ATTACHMENT_ID};
}

std::vector<AttachmentData> SupportedItems::GetAttachmentData() const {
    return {{.gameEnum = MAIN_PROGRESSION_ATTACHMENT_ID,
             .name = MAIN_PROGRESSION_ATTACHMENT_ID,
             .description = "Set users main progression",
             .maxAmount = maxLevelNumber}};
}

void MainProgressionAttachmentListener::AttachmentClaimed(std::vector<ItemAmount>& attachments) {
    const auto claimed = std::ranges::find(
        attachments, SupportedItems::MAIN_PROGRESSION_ATTACHMENT_ID, &ItemAmount::itemId);
    if (claimed == attachments.end()) return;
    const int levelNumber = std::min(claimed->amount, SupportedItems::maxLevelNumber);
    // Erased before the check below, so an amount under 1 is used up without any effect. The
    // iterator is invalid from here on, which is why the number was read first.
    attachments.erase(claimed);
    if (levelNumber < 1) return;  // there is no such level
    // Level 5 becomes index 4, because four levels then count as won. The reached index is set
    // before SetProgress raises its events.
    persistenceWriter_.SetMainLevelDatabaseReachedIndex(levelNumber - 1);
    mainProgressionModel_.SetProgress(levelNumber - 1);
}
