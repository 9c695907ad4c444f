// How prizes are shown: as an icon, or in a box that opens when it is touched.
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

// Whoever has an icon of their own for an item comes first.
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
    // A single icon for lower places, else a box; below the parent.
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

    // The look follows the rank, from 1 on.
    void Initialize(int rank, std::vector<std::unique_ptr<Node>> rewards,
                    const std::string& rewardsText) const;
    bool IsShowingRewardPopup() const;

private:
    void InvokeClicked();

    Ref<Node> defaultVisual_;
    std::vector<Ref<Node>> rankVisuals_;
    Ref<SimpleTooltipWidget> rewardPanel_;
    Ref<Text> rewardText_;
    bool isClosing_ = false;  // the touch that has closed the panel may end here
};

// How far it is to the next goal. No screen shows it so far.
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
