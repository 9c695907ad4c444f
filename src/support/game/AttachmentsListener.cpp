#include "AttachmentsListener.h"

#include "economy/attachments/GameItemAttachments.h"
#include "economy/purchases/IStore.h"
#include "level/next/MainProgressionAttachments.h"
#include "liveops/seasonpass/SeasonPassAttachments.h"
#include "story/episodes/support/EpisodeProgressionAttachments.h"

namespace support {
// gameItems_ also gets the gifts for the story and the season, so that the player sees them
// unpacked with the others.
void AttachmentsListener::AttachmentClaimed(
    std::vector<ItemAmount> attachments, std::function<void()> claimedCelebrationCompleteCallback) {
    mainProgression_.AttachmentClaimed(attachments);
    gameItems_.AttachmentClaimed(attachments, std::move(claimedCelebrationCompleteCallback));
    episodes_.AttachmentClaimed(attachments);
    seasonPass_.AttachmentClaimed(attachments);
}

void AttachmentsListener::AdsOffClaimed() {
    if (!player_.IsPayingUser()) player_.MarkAsPayingUser();
}
}  // namespace support
