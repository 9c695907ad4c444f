#include "ShopPackItems.h"

#include "economy/items/UnlimitedItemsProvider.h"
#include "economy/shop/IPurchasePriceFormatter.h"
#include "economy/visuals/IIconCollection.h"
#include "engine/assets/asset_loader.h"
#include "ui/toolkit/languages/L.h"
#include "ui/toolkit/languages/TimeFormattingUtility.h"

static const GameItemId coins{"Inventory", "Coin"},
    unlimitedLives{"LivesManager", "UnlimitedLives"};

// ---------------------------------------------------------------- what they share
void ShopItem::Members(MemberList& m) {
    m("buyButtonText", buyButtonText_);
    m("animators", animators_);
    m("canvasGroup", canvasGroup_);
}

void ShopItem::Actions(ActionList& a) {
    a("OnBuyPressed", [this] { BuyPressed.Raise(purchase_); });
}

void ShopItem::Offer(std::shared_ptr<const Purchase> purchase,
                     const IPurchasePriceFormatter& prices) {
    purchase_ = std::move(purchase);
    buyButtonText_->Set(prices.GetFormattedPrice(*purchase_));
}

// ---------------------------------------------------------------- coins
void GemPackItem::Members(MemberList& m) {
    ShopItem::Members(m);
    m("gemAmountText", gemAmountText_);
}

void GemPackItem::Initialize(std::shared_ptr<const Purchase> purchase,
                             const IPurchasePriceFormatter& purchasePriceFormatter) {
    Offer(std::move(purchase), purchasePriceFormatter);
    gemAmountText_->Set(std::to_string(purchase_->Amount(coins)));
}

// ---------------------------------------------------------------- special packs
void ShopSpecialPackItem::Members(MemberList& m) {
    ShopItem::Members(m);
    m("titleText", titleText_);
    m("subtitleText", subtitleText_);
    m("gemsText", gemsText_);
    m("unlimitedLivesContainer", unlimitedLivesContainer_);
    m("unlimitedLivesText", unlimitedLivesText_);
    m("regularBoosterContainers", regularBoosterContainers_);
    m("unlimitedBoosterContainers", unlimitedBoosterContainers_);
    m("unlimitedBoosterTimerContainer", unlimitedBoosterTimerContainer_);
    m("unlimitedBoosterTimeText", unlimitedBoosterTimeText_);
}

void ShopSpecialPackItem::Initialize(const ShopSpecialPackConfig& config,
                                     const IPurchasePriceFormatter& purchasePriceFormatter,
                                     const IIconCollection& icons) {
    Offer(config.purchase, purchasePriceFormatter);
    titleText_->Set(L::Get(config.Title));
    subtitleText_->Owner().SetActive(!config.Subtitle.empty());
    if (!config.Subtitle.empty()) subtitleText_->Set(L::Get(config.Subtitle));
    gemsText_->Set(std::to_string(purchase_->Amount(coins)));

    const int seconds = purchase_->Amount(unlimitedLives);
    unlimitedLivesContainer_->SetActive(seconds > 0);
    unlimitedLivesText_->Set(TimeFormattingUtility::GetShorthandTimeWithNoZeroValues(seconds));
    ShowBoosters(icons);
}

// No more than there is room for.
void ShopSpecialPackItem::ShowBoosters(const IIconCollection& icons) const {
    int regular = 0, unlimited = 0, shortestTime = 0;
    for (const GameItemAmount& item : purchase_->Rewards.items) {
        if (item.id.item.find("Booster") == std::string::npos) continue;
        const bool isUnlimited = UnlimitedItemsProvider::IsUnlimitedType(item.id.item);
        if (isUnlimited ? unlimited == 3 : regular == 4) continue;
        Assets::Create<ShopBoosterItem>(ShopBoosterItem::path, isUnlimited
                                                                   ? *unlimitedBoosterContainers_
                                                                   : *regularBoosterContainers_)
            .Initialize(item, isUnlimited, icons);
        if (isUnlimited)
            shortestTime = unlimited++ ? std::min(shortestTime, item.amount) : item.amount;
        else
            ++regular;
    }
    unlimitedBoosterTimerContainer_->SetActive(unlimited > 0);
    unlimitedBoosterTimeText_->Set(
        TimeFormattingUtility::GetShorthandTimeWithNoZeroValues(shortestTime));
}

// ---------------------------------------------------------------- a booster in one of them
void ShopBoosterItem::Members(MemberList& m) {
    m("icon", icon_);
    m("amountBadgeContainer", amountBadgeContainer_);
    m("amountText", amountText_);
    m("unlimitedBadgeContainer", unlimitedBadgeContainer_);
}

void ShopBoosterItem::Initialize(const GameItemAmount& gameItemAmount, bool unlimited,
                                 const IIconCollection& icons) {
    icon_->picture = icons.FindIcon(gameItemAmount.id.item);
    amountBadgeContainer_->SetActive(!unlimited);
    unlimitedBadgeContainer_->SetActive(unlimited);
    if (!unlimited) amountText_->Set(std::to_string(gameItemAmount.amount));
}
