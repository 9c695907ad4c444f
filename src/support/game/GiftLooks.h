// Pictures and names for gifts that aren't items, so that they can be shown as rewards.
#pragma once
#include "economy/visuals/GameItemVisualsSystem.h"
#include "rewards/core/IRewardIconFactory.h"

namespace support {
class GiftLooks final : public IRewardIconFactory {
public:
    static constexpr auto icons = "UserSupport/GiftIcons";

    GiftLooks(IGameItemVisualsFactoryRegistry& visuals, IRewardIconFactoryRegistry& names);
    std::unique_ptr<Node> TryCreateIcon(RewardIconContext, const GameItemAmount&) override {
        return nullptr;  // uses the default icon
    }
    std::optional<std::string> TryGetItemName(const GameItemAmount& gift) const override;

private:
    IconVisualsFactory storyIcons_, seasonIcons_;
};
}  // namespace support
