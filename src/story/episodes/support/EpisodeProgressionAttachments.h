// Lets customer support repair a player's story. The attachment "EpisodeProgression" is the number
// of episodes that the player has finished.
#pragma once
#include "support/ISupportedAttachments.h"

struct IEpisodeProgressionUnlocker;

struct IEpisodeProgressionSupportedGameItems : ISupportedAttachments {};
struct IEpisodeProgressionAttachmentListener : IAttachmentConsumer {};

class EpisodeProgressionSupportedGameItems final : public IEpisodeProgressionSupportedGameItems {
public:
    static constexpr const char* EPISODE_PROGRESSION_ATTACHMENT_ID = "EpisodeProgression";

    std::vector<std::string> GetSupportedAttachments() const override;
    std::vector<AttachmentData> GetAttachmentData() const override;
};

class EpisodeProgressionAttachmentListener final : public IEpisodeProgressionAttachmentListener {
public:
    explicit EpisodeProgressionAttachmentListener(
        IEpisodeProgressionUnlocker& episodeProgressionUnlocker)
        : episodeProgressionUnlocker_(episodeProgressionUnlocker) {}
    void AttachmentClaimed(std::vector<ItemAmount>& attachments) override;

private:
    IEpisodeProgressionUnlocker& episodeProgressionUnlocker_;
};
