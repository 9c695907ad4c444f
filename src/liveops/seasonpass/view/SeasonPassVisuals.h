// The icons of points and passes, wherever they are shown.
#pragma once
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "rewards/core/IRewardIconAmountTextProvider.h"

class SeasonPassAssetLoader;

// The icon of a point depends on the season's theme.
class SeasonPassGameItemVisualFactory : public IGameItemVisualsFactory {
public:
    explicit SeasonPassGameItemVisualFactory(SeasonPassAssetLoader& assets) : assets_(assets) {}
    std::unique_ptr<Node> TryCreateVisuals(const GameItemId& gameItemId) override;

private:
    SeasonPassAssetLoader& assets_;
};

// The amount of a pass is its row, not how many there are.
struct SeasonPassAmountTextProvider : IRewardIconAmountTextProvider {
    std::optional<std::string> TryGetAmountText(
        const GameItemAmount& gameItemAmount) const override;
};
