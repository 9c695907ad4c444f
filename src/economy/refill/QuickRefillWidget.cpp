#include "QuickRefillWidget.h"

#include "QuickRefill.h"
#include "economy/items/InventoryItem.h"
#include "economy/store/IProducts.h"
#include "economy/store/InAppProduct.h"
#include "economy/visuals/IIconCollection.h"
#include "engine/assets/asset_loader.h"
#include "engine/draw/picture.h"

#include <algorithm>

// ---------------------------------------------------------------- the offer
void QuickRefillWidget::Members(MemberList& m) {
    m("rewardsContainer", rewardsContainer_);
    m("continueButtonLabel", continueButtonLabel_);
}

void QuickRefillWidget::Actions(ActionList& a) {
    a("OnRefillClicked", [this] {
        if (services_) services_->quickRefill.Buy();
    });
}

void QuickRefillWidget::Hide() { Owner().SetActive(false); }

bool QuickRefillWidget::TryShow() {
    const auto config = services_ ? services_->config.Get() : nullptr;
    const auto product = config && config->Enabled
                             ? services_->products.GetProductFromIdentifier(
                                   InAppProductKorvaneInfo::FullIdentifier(config->IAPIdentifier))
                             : nullptr;
    if (!product) {
        Hide();
        return false;
    }
    continueButtonLabel_->Set(product->FormattedPrice());
    for (const GameItemAmount& reward : config->Rewards.items) AddReward(reward);
    rewardsContainer_->SetLayerBelow(rewardsContainer_->layer);
    return true;
}

void QuickRefillWidget::AddReward(const GameItemAmount& reward) const {
    const std::string& item = reward.id.item;
    const auto* const database =
        Templates::Current().FindData<QuickRefillDatabase>(QuickRefillDatabase::path);
    const Picture* const own = database ? database->GetIcon(item) : nullptr;
    auto& icon = Assets::Create<QuickRefillRewardIcon>(
        item == InventoryItem::Moves ? "QuickRefill/QuickRefillRewardMovesIcon"
        : own                        ? "QuickRefill/QuickRefillCustomRewardIcon"
                                     : "QuickRefill/QuickRefillRewardIcon",
        *rewardsContainer_);
    icon.Setup(reward.amount);
    icon.SetIcon(own ? own : services_->icons.FindIcon(item));
}

// ---------------------------------------------------------------- its icons
void QuickRefillRewardIcon::Members(MemberList& m) {
    m("iconImage", iconImage_);
    m("itemAmountLabel", itemAmountLabel_);
    m("scaleToFit", scaleToFit_);
    m("showPlusSign", showPlusSign_);
}

void QuickRefillRewardIcon::Setup(int amount) {
    itemAmountLabel_->Set((showPlusSign_ ? "+" : "") + std::to_string(amount));
}

void QuickRefillRewardIcon::SetIcon(const Picture* icon) {
    iconImage_->picture = icon;
    iconImage_->covers = scaleToFit_;
}

void QuickRefillRewardItem::Members(MemberList& m) {
    m("ItemId", ItemId);
    m("Icon", Icon);
}

const Picture* QuickRefillDatabase::GetIcon(std::string_view itemId) const {
    const auto found = std::ranges::find(rewardItems, itemId, &QuickRefillRewardItem::ItemId);
    return found == rewardItems.end() ? nullptr : found->Icon;
}
