/*
 * Fills the shop's packs with prices, amounts and texts, and raises BuyPressed with the pack's
 * purchase when its button is pressed. Each Initialize calls SetPurchase first, because the
 * amounts and rewards are then read from the purchase stored there. A special pack also selects
 * which goods to show, and takes its booster time from that selection instead of from the full
 * rewards.
 */
#include "ShopPackItems.h"

#include "economy/items/UnlimitedItemsProvider.h"
#include "economy/shop/IPurchasePriceFormatter.h"
#include "ui/languages/L.h"
#include "ui/languages/TimeFormattingUtility.h"
#include "ui/views/widgets/GameItemRewardInstantiator.h"

#include <algorithm>
#include <limits>

static const GameItemId coins{"Inventory", "Coin"};

// ---------------------------------------------------------------- shared by all packs
void ShopItem::Members(MemberList& m) {
    m("buyButtonText", buyButtonText_);
    m("animators", animators_);
    m("canvasGroup", canvasGroup_);
}

void ShopItem::Actions(ActionList& a) {
    a("OnBuyPressed", [this] { BuyPressed.Raise(purchase_); });
}

// The purchase mustn't be null, as it is dereferenced for the price. ShopViewController drops
// packs without a purchase before they get here.
void ShopItem::SetPurchase(std::shared_ptr<const Purchase> purchase,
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
    SetPurchase(std::move(purchase), purchasePriceFormatter);
    gemAmountText_->Set(std::to_string(purchase_->Amount(coins)));
}

// ---------------------------------------------------------------- special packs
void ShopSpecialPackItem::Members(MemberList& m) {
    ShopItem::Members(m);
    m("titleText", titleText_);
    m("subtitleText", subtitleText_);
    m("gemsContainer", gemsContainer_);
    m("gemsText", gemsText_);
    m("goods", goods_, "All but the coins");
    m("unlimitedBoosterTimerContainer", unlimitedBoosterTimerContainer_);
    m("unlimitedBoosterTimeText", unlimitedBoosterTimeText_);
}

// Boosters are told by their name, so "BoosterBomb" counts as one. An item of an unlimited type
// whose name lacks "Booster" is still shown, but doesn't affect the timer.
static bool IsUnlimitedBooster(const GameItemAmount& item) {
    return item.id.item.contains("Booster") && UnlimitedItemsProvider::IsUnlimitedType(item.id);
}

// Leaves out the coins. Shows at most four boosters, and three that are unlimited for a while.
static GameItemsPackage SelectGoodsToShow(const GameItemsPackage& rewards) {
    GameItemsPackage shown;
    int regular = 0, unlimited = 0;
    for (const GameItemAmount& item : rewards.items) {
        const bool isBooster = item.id.item.contains("Booster");
        // Each booster raises just one of the two counters. Of five regular and four unlimited
        // boosters, the fifth regular one gives 5 > 4 and the fourth unlimited one gives 4 > 3, so
        // those two are left out. Goods that aren't boosters have no limit.
        if (item.id == coins ||
            (isBooster && (IsUnlimitedBooster(item) ? ++unlimited > 3 : ++regular > 4)))
            continue;
        shown.items.push_back(item);
    }
    return shown;
}

void ShopSpecialPackItem::Initialize(const ShopSpecialPackConfig& config,
                                     const IPurchasePriceFormatter& purchasePriceFormatter) {
    SetPurchase(config.purchase, purchasePriceFormatter);
    titleText_->Set(L::Get(config.Title));
    // Without a subtitle the text isn't set, so its node is hidden to keep the template's own text
    // from showing.
    subtitleText_->Owner().SetActive(!config.Subtitle.empty());
    if (!config.Subtitle.empty()) subtitleText_->Set(L::Get(config.Subtitle));
    gemsContainer_->SetActive(purchase_->Amount(coins) > 0);
    gemsText_->Set(std::to_string(purchase_->Amount(coins)));
    const GameItemsPackage goods = SelectGoodsToShow(purchase_->Rewards);
    goods_->InstantiateRewards(goods);
    ShowBoosterTime(goods.items);
}

// Shows one time for all unlimited boosters: the shortest.
void ShopSpecialPackItem::ShowBoosterTime(const std::vector<GameItemAmount>& goods) const {
    // The largest int stands for no unlimited booster found. The amount of an unlimited booster is
    // its duration: with 3600 and 1800, the timer shows 1800, formatted.
    int shortest = std::numeric_limits<int>::max();
    for (const GameItemAmount& item : goods)
        if (IsUnlimitedBooster(item)) shortest = std::min(shortest, item.amount);
    const bool hasAny = shortest < std::numeric_limits<int>::max();
    unlimitedBoosterTimerContainer_->SetActive(hasAny);
    if (hasAny)
        unlimitedBoosterTimeText_->Set(
            TimeFormattingUtility::GetShorthandTimeWithNoZeroValues(shortest));
}
