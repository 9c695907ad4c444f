// Passes gifts from support to the modules that can handle them.
#pragma once
#include "support/talk/IConversations.h"

struct IEpisodeProgressionAttachmentListener;
struct IGameItemAttachmentsListener;
struct IMainProgressionAttachmentListener;
struct ISeasonPassSupportedAttachmentConsumer;
struct IUser;

namespace support {
class AttachmentsListener final : public IAttachmentsListener {
public:
    AttachmentsListener(
        ::IUser& player, IGameItemAttachmentsListener& gameItemAttachmentsListener,
        IMainProgressionAttachmentListener& mainProgressionAttachmentListener,
        IEpisodeProgressionAttachmentListener& episodeProgressionAttachmentListener,
        ISeasonPassSupportedAttachmentConsumer& seasonPassSupportedAttachmentConsumer)
        : player_(player),
          gameItems_(gameItemAttachmentsListener),
          mainProgression_(mainProgressionAttachmentListener),
          episodes_(episodeProgressionAttachmentListener),
          seasonPass_(seasonPassSupportedAttachmentConsumer) {}

    void AttachmentClaimed(std::vector<ItemAmount> attachments,
                           std::function<void()> claimedCelebrationCompleteCallback) override;
    void AdsOffClaimed() override;

private:
    ::IUser& player_;
    IGameItemAttachmentsListener& gameItems_;
    IMainProgressionAttachmentListener& mainProgression_;
    IEpisodeProgressionAttachmentListener& episodes_;
    ISeasonPassSupportedAttachmentConsumer& seasonPass_;
};
}  // namespace support
