// Shows prizes, as an icon or in a box that opens when it's touched.
#pragma once
#include "LumoraEocTournamentAssetModel.h"
#include "economy/visuals/GameItemWidget.h"
#include "rewards/core/IRewardIconAmountTextProvider.h"
#include "rewards/core/IRewardIconFactory.h"

class SimpleTooltipWidget;
class Text;

namespace tournaments {
class LumoraEocTournamentRewardIcon : public Component {
public:
    void Members(MemberList& m) override;
    GameItemWidget& ItemWidget() const { return *itemWidget_; }
    void SetAmount(const std::string& amountText, bool isSingle, bool isTime) const;

private:
    Ref<GameItemWidget> itemWidget_;
    Ref<Text> amountLabel_, timeLabel_;
    Ref<Node> timeBadge_, amountBadge_;
};

// Uses the icons of other factories first, and its own for all other items.
class LumoraEocRewardIconFactory : public IRewardIconFactory {
public:
    LumoraEocRewardIconFactory(LumoraEocTournamentViewAssets& assets,
                               const IRewardIconFactoryRegistry& factories,
                               const IRewardIconAmountTextProviderRegistry& amountTexts)
        : assets_(assets), factories_(factories), amountTexts_(amountTexts) {}

    std::unique_ptr<Node> TryCreateIcon(RewardIconContext context,
                                        const GameItemAmount& gameItemAmount) override;
    std::optional<std::string> TryGetItemName(const GameItemAmount& gameItemAmount) const override;

    std::vector<std::unique_ptr<Node>> GetRewardVisuals(const Items& itemAmounts);
    // Adds the prize to the parent, in a box. Single items for lower ranks are shown as an icon.
    void ShowPrize(Node& parent, int rank, const Items& itemAmounts);

private:
    LumoraEocTournamentViewAssets& assets_;
    const IRewardIconFactoryRegistry& factories_;
    const IRewardIconAmountTextProviderRegistry& amountTexts_;
};

class LumoraEocTournamentRewardBox : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { InvokeClicked(); });
    }
    void OnUpdate() override;

    // The rank decides how the box looks; 1 is the first.
    void Initialize(int rank, std::vector<std::unique_ptr<Node>> rewards,
                    const std::string& rewardsText) const;
    bool IsShowingRewardPopup() const;

private:
    void InvokeClicked();

    Ref<Node> defaultVisual_;
    std::vector<Ref<Node>> rankVisuals_;
    Ref<SimpleTooltipWidget> rewardPanel_;
    Ref<Text> rewardText_;
    bool isClosing_ = false;  // this touch has closed the panel, so it mustn't open it again
};

// Shows how far it is to the next goal. No view uses it yet.
class LumoraEocTournamentGoals : public Component {
public:
    void Members(MemberList& m) override;
    void ShowNextReward(int tierNumber, int scoreRemaining,
                        std::vector<std::unique_ptr<Node>> rewardIcons) const;
    void ShowAllClaimed() const;

private:
    Ref<Text> header_, footer_;
    Ref<Node> rewards_;
};
}  // namespace tournaments
