// All gifts of this game, in the order in which the desk offers them.
#pragma once
#include "economy/attachments/GameItemAttachments.h"
#include "level/next/MainProgressionAttachments.h"
#include "liveops/seasonpass/SeasonPassAttachments.h"
#include "story/episodes/support/EpisodeProgressionAttachments.h"

namespace support {
class CompositeSupportedAttachments final : public ISupportedAttachments {
public:
    explicit CompositeSupportedAttachments(std::vector<const ISupportedAttachments*> parts = {})
        : parts_(std::move(parts)) {}
    std::vector<std::string> GetSupportedAttachments() const override {
        return Combine(&ISupportedAttachments::GetSupportedAttachments);
    }
    std::vector<AttachmentData> GetAttachmentData() const override {
        return Combine(&ISupportedAttachments::GetAttachmentData);
    }

private:
    template <class T>
    std::vector<T> Combine(std::vector<T> (ISupportedAttachments::*ask)() const) const {
        std::vector<T> all;
        for (const ISupportedAttachments* const part : parts_)
            for (T& one : (part->*ask)()) all.push_back(std::move(one));
        return all;
    }

    const std::vector<const ISupportedAttachments*> parts_;
};

struct SupportedAttachmentsSystem {
    SupportedAttachmentsSystem(
        const IGameItemSupportedAttachments& gameItemSupportedAttachments,
        const IMainProgressionSupportedGameItems& mainProgressionSupportedGameItems,
        const IEpisodeProgressionSupportedGameItems& episodeProgressionSupportedGameItems,
        const ISeasonPassSupportedAttachments& seasonPassSupportedAttachments)
        : supportedAttachments({&gameItemSupportedAttachments, &mainProgressionSupportedGameItems,
                                &episodeProgressionSupportedGameItems,
                                &seasonPassSupportedAttachments}) {}

    CompositeSupportedAttachments supportedAttachments;
};
}  // namespace support
