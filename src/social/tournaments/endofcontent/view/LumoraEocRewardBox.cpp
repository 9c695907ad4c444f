#include "LumoraEocRewardBox.h"

#include "engine/canvas/text.h"
#include "engine/input/input.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "social/tournaments/endofcontent/LumoraEocTournamentRewards.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/SimpleTooltipWidget.h"

namespace tournaments {
static void AddIcons(Node& parent, std::vector<std::unique_ptr<Node>> icons) {
    for (auto& icon : icons) parent.Add(std::move(icon)).SetLayerRecursively(parent.layer);
}

// ---------------------------------------------------------------- icons
void LumoraEocTournamentRewardIcon::Members(MemberList& m) {
    m("itemWidget", itemWidget_);
    m("amountLabel", amountLabel_);
    m("timeLabel", timeLabel_);
    m("timeBadge", timeBadge_);
    m("amountBadge", amountBadge_);
}

void LumoraEocTournamentRewardIcon::SetAmount(const std::string& amountText, bool isSingle,
                                              bool isTime) const {
    amountLabel_->Set(amountText);
    timeLabel_->Set(amountText);
    timeBadge_->SetActive(isTime);
    amountBadge_->SetActive(!isSingle && !isTime);
}

std::unique_ptr<Node> LumoraEocRewardIconFactory::TryCreateIcon(
    RewardIconContext context, const GameItemAmount& gameItemAmount) {
    for (IRewardIconFactory* const factory : factories_.Factories())
        if (auto icon = factory->TryCreateIcon(context, gameItemAmount)) return icon;
    auto node = assets_.Get().CreateTournamentRewardIcon();
    const auto& icon = *node->Find<LumoraEocTournamentRewardIcon>();
    const bool isSingle = gameItemAmount.amount < 2;
    const auto time = isSingle ? std::nullopt : amountTexts_.TryGetAmountText(gameItemAmount);
    icon.SetAmount(isSingle ? "" : time.value_or(std::to_string(gameItemAmount.amount)), isSingle,
                   time.has_value());
    icon.ItemWidget().SetItem(gameItemAmount.id);
    return node;
}

std::optional<std::string> LumoraEocRewardIconFactory::TryGetItemName(
    const GameItemAmount& gameItemAmount) const {
    for (const IRewardIconFactory* const factory : factories_.Factories())
        if (auto name = factory->TryGetItemName(gameItemAmount)) return name;
    return gameItemAmount.id.item;
}

std::vector<std::unique_ptr<Node>> LumoraEocRewardIconFactory::GetRewardVisuals(
    const Items& itemAmounts) {
    std::vector<std::unique_ptr<Node>> icons;
    for (const GameItemAmount& item :
         LumoraEocTournamentRewards::ConvertToGameItemsPackage(itemAmounts).items)
        if (auto icon = TryCreateIcon(RewardIconContext::Default, item))
            icons.push_back(std::move(icon));
    return icons;
}

void LumoraEocRewardIconFactory::ShowPrize(Node& parent, int rank, const Items& itemAmounts) {
    constexpr int lastWithBox = 3;
    auto icons = GetRewardVisuals(itemAmounts);
    if (icons.empty()) return;
    if (rank > lastWithBox && icons.size() == 1) return AddIcons(parent, std::move(icons));
    Node& box = parent.Add(assets_.Get().CreateTournamentRewardBox());
    box.Find<LumoraEocTournamentRewardBox>()->Initialize(rank, std::move(icons), "");
    box.SetLayerRecursively(parent.layer);
}

// ---------------------------------------------------------------- boxes
void LumoraEocTournamentRewardBox::Members(MemberList& m) {
    m("defaultVisual", defaultVisual_, "For ranks without a look of their own");
    m("rankVisuals", rankVisuals_);
    m("rewardPanel", rewardPanel_);
    m("rewardText", rewardText_);
}

void LumoraEocTournamentRewardBox::Initialize(int rank, std::vector<std::unique_ptr<Node>> rewards,
                                              const std::string& rewardsText) const {
    AddIcons(rewardPanel_->ContentRoot(), std::move(rewards));
    rewardText_->Set(rewardsText);
    rewardText_->Owner().SetActive(!Trim(rewardsText).empty());
    const bool hasLook = rank >= 1 && rank <= int(rankVisuals_.size());
    defaultVisual_->SetActive(!hasLook);
    for (std::size_t i = 0; i < rankVisuals_.size(); ++i)
        rankVisuals_[i]->SetActive(hasLook && int(i) == rank - 1);
}

bool LumoraEocTournamentRewardBox::IsShowingRewardPopup() const {
    return rewardPanel_->ContentRoot().Active();
}

// Any touch closes the panel as soon as it begins.
void LumoraEocTournamentRewardBox::OnUpdate() {
    if (input.IsAnythingPressed()) isClosing_ = IsShowingRewardPopup();
}

void LumoraEocTournamentRewardBox::InvokeClicked() {
    if (!std::exchange(isClosing_, false)) rewardPanel_->Show();
}

// ---------------------------------------------------------------- the next goal
void LumoraEocTournamentGoals::Members(MemberList& m) {
    m("header", header_);
    m("rewards", rewards_);
    m("footer", footer_);
}

void LumoraEocTournamentGoals::ShowNextReward(
    int tierNumber, int scoreRemaining, std::vector<std::unique_ptr<Node>> rewardIcons) const {
    rewards_->SetActive(true);
    footer_->Owner().SetActive(true);
    header_->Set(Format(L::Get("Tier {0}"), tierNumber));
    AddIcons(*rewards_, std::move(rewardIcons));
    footer_->Set(Format(L::Get("Next reward in {0} points"), scoreRemaining));
}

void LumoraEocTournamentGoals::ShowAllClaimed() const {
    header_->Set(L::Get("Completed!"));
    rewards_->SetActive(false);
    footer_->Owner().SetActive(false);
}
}  // namespace tournaments
