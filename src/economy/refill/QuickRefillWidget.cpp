#include "QuickRefillWidget.h"

#include "QuickRefill.h"
#include "economy/grants/IGivableItems.h"
#include "economy/items/InventoryItem.h"
#include "economy/store/IProducts.h"
#include "economy/store/InAppProduct.h"
#include "engine/assets/asset_loader.h"
#include "engine/draw/picture.h"
#include "foundation/log/log.h"
#include "rewards/core/RewardIcon.h"
#include "rewards/core/RewardIcons.h"

#include <algorithm>

static constexpr LogCategory refillLog{"QuickRefill"};

// ---------------------------------------------------------------- the offer
void QuickRefillWidget::Members(MemberList& m) {
    m("rewardsContainer", rewardsContainer_);
    m("continueButtonLabel", continueButtonLabel_);
}

void QuickRefillWidget::Actions(ActionList& a) {
    a("OnRefillClicked", [this] {
        if (offer_) services_->quickRefill.Buy(offer_);
    });
}

void QuickRefillWidget::Hide() {
    offer_.reset();
    priceLock_.reset();
    Owner().SetActive(false);
}

bool QuickRefillWidget::TryShow() {
    const auto config = services_ ? services_->config.Get() : nullptr;
    const auto product = config && config->Enabled && CanGive(config->Rewards)
                             ? services_->products.GetProductFromIdentifier(
                                   InAppProductKorvaneInfo::FullIdentifier(config->IAPIdentifier))
                             : nullptr;
    if (!product) {
        Hide();
        return false;
    }
    offer_ = config;
    priceLock_ = services_->products.LockPrices();
    continueButtonLabel_->Set(product->FormattedPrice());
    for (const GameItemAmount& reward : config->Rewards.items) AddReward(reward);
    rewardsContainer_->SetLayerRecursively(rewardsContainer_->layer);
    return true;
}

bool QuickRefillWidget::CanGive(const GameItemsPackage& rewards) const {
    const std::string why = services_->givable.FindProblem(rewards.items);
    if (!why.empty()) Log::Warning(refillLog, "The quick refill isn't for sale: {0}", why);
    return why.empty();
}

void QuickRefillWidget::AddReward(const GameItemAmount& reward) const {
    const std::string& item = reward.id.item;
    const auto* const database =
        Templates::Current().FindData<QuickRefillDatabase>(QuickRefillDatabase::path);
    const Picture* const own =
        database && item != InventoryItem::Moves ? database->GetIcon(item) : nullptr;
    auto& icon = Assets::Create<RewardIcon>(item == InventoryItem::Moves
                                                ? "QuickRefill/QuickRefillRewardMovesIcon"
                                            : own ? "QuickRefill/QuickRefillCustomRewardIcon"
                                                  : "QuickRefill/QuickRefillRewardIcon",
                                            *rewardsContainer_);
    icon.Show(reward.id, "+" + UnlimitedAmountTextProvider().TryGetAmountText(reward).value_or(
                                   std::to_string(reward.amount)));
    if (own) icon.Owner().Find<QuickRefillCustomRewardIcon>()->SetPicture(*own);
}

// ---------------------------------------------------------------- custom pictures
void QuickRefillCustomRewardIcon::SetPicture(const Picture& picture) {
    Owner().Find<RewardIcon>()->itemWidget->Owner().SetActive(false);
    iconImage_->picture = &picture;
}

void QuickRefillRewardItem::Members(MemberList& m) {
    m("ItemId", ItemId);
    m("Icon", Icon);
}

const Picture* QuickRefillDatabase::GetIcon(std::string_view itemId) const {
    const auto found = std::ranges::find(rewardItems, itemId, &QuickRefillRewardItem::ItemId);
    return found == rewardItems.end() ? nullptr : found->Icon;
}
