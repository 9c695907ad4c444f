// The icons of items among rewards, and wherever else the game shows what the player gets.
#pragma once
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "rewards/core/IRewardIconFactory.h"

struct ICustomizationItemCollection;

class CustomizationItemRewardIconFactory final : public IRewardIconFactory {
public:
    CustomizationItemRewardIconFactory(const ICustomizationItemCollection& itemCollection,
                                       IRewardIconFactoryRegistry& icons)
        : itemCollection_(itemCollection) {
        icons.Register(*this);
    }
    std::unique_ptr<Node> TryCreateIcon(RewardIconContext context,
                                        const GameItemAmount& gameItemAmount) override;
    std::optional<std::string> TryGetItemName(const GameItemAmount& gameItemAmount) const override;

private:
    const ICustomizationItemCollection& itemCollection_;
};

class CustomizationItemGameItemVisualsFactory final : public IGameItemVisualsFactory {
public:
    CustomizationItemGameItemVisualsFactory(const ICustomizationItemCollection& itemCollection,
                                            IGameItemVisualsFactoryRegistry& visuals)
        : itemCollection_(itemCollection) {
        visuals.Register(*this);
    }
    std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) override;

private:
    const ICustomizationItemCollection& itemCollection_;
};
