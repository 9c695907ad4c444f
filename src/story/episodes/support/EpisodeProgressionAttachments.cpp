#include "EpisodeProgressionAttachments.h"

#include "EpisodeProgressionUnlocker.h"

#include <algorithm>

using SupportedEpisodes = EpisodeProgressionSupportedGameItems;

std::vector<std::string> SupportedEpisodes::GetSupportedAttachments() const {
    return {EPISODE_PROGRESSION_ATTACHMENT_ID};
}

std::vector<AttachmentData> SupportedEpisodes::GetAttachmentData() const {
    return {{.gameEnum = EPISODE_PROGRESSION_ATTACHMENT_ID,
             .name = EPISODE_PROGRESSION_ATTACHMENT_ID,
             .description = "Set users episode progression",
             .maxAmount = 10000}};
}

void EpisodeProgressionAttachmentListener::AttachmentClaimed(std::vector<ItemAmount>& attachments) {
    const auto claimed = std::ranges::find(
        attachments, SupportedEpisodes::EPISODE_PROGRESSION_ATTACHMENT_ID, &ItemAmount::itemId);
    if (claimed == attachments.end()) return;
    const int progression = claimed->amount;
    attachments.erase(claimed);
    episodeProgressionUnlocker_.UnlockFromProgressionIndex(progression);
}
