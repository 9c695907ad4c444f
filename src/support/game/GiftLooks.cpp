#include "GiftLooks.h"

#include "engine/node/templates.h"
#include "liveops/seasonpass/SeasonPassAttachments.h"
#include "story/episodes/support/EpisodeProgressionAttachments.h"
#include "ui/languages/L.h"

namespace support {
static const IIconCollection& Icons() {
    return Templates::Current().GetData<IconCollection>(GiftLooks::icons);
}

GiftLooks::GiftLooks(IGameItemVisualsFactoryRegistry& visuals, IRewardIconFactoryRegistry& names)
    : storyIcons_("", Icons()),
      seasonIcons_(SeasonPassSupportedAttachments::BASE_ATTACHMENT_ID, Icons()) {
    visuals.Register(storyIcons_);
    visuals.Register(seasonIcons_);
    names.Register(*this);
}

std::optional<std::string> GiftLooks::TryGetItemName(const GameItemAmount& gift) const {
    const std::string id = ToText(gift.id);
    if (id == EpisodeProgressionSupportedGameItems::EPISODE_PROGRESSION_ATTACHMENT_ID)
        return L::Get("Episodes");
    if (id == SeasonPassSupportedAttachments::UNLOCK_PREMIUM_ATTACHMENT_ID)
        return L::Get("Season pass");
    if (id == SeasonPassSupportedAttachments::UNLOCK_STAGE_ATTACHMENT_ID)
        return L::Get("Season stage");
    return {};
}
}  // namespace support
