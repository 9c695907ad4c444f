/*
 * Runs the pop-up that sells one offer and then shows the goods. Run first looks for a pending
 * purchase and, if there is one, shows its goods instead of selling. Otherwise it builds the view,
 * bundles price and goods in an OfferOnSale, and lets Sell keep the view up until closeView is
 * set. The accept button starts DoPurchase on a fiber of its own, so selling and paying run side
 * by side and share the OfferOnSale. Goods aren't shown over the offer: they wait in deliveryFlow
 * until the view is gone.
 */
#include "SpecialOfferFlow.h"

#include "SpecialOfferViewFactory.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/items/InventoryItem.h"
#include "economy/shop/PendingIapPurchases.h"
#include "economy/shop/Purchase.h"
#include "economy/store/IProducts.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "foundation/collections/contains.h"
#include "foundation/text/format.h"
#include "foundation/text/numbers.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

// ---------------------------------------------------------------- what is sold
// Only the offer's type decides how the player pays, even if prices of other kinds are filled in.
static std::shared_ptr<const Purchase> PurchaseOf(const SpecialOffer& offer) {
    GameItemsPackage goods = offer.GetRewardsAsGameItemsPackage();
    switch (offer.GetType()) {
        case SpecialOfferTypeEnum::IAP:
            // The price comes from the new price in the metadata. The goods are moved into the
            // purchase, which is fine because each path uses them once.
            return std::make_shared<IAPPurchase>(offer.GetMetaData()->NewPrice.IapPriceNow,
                                                 std::move(goods));
        case SpecialOfferTypeEnum::Coins:
            // value() expects a coin price, so an offer of this type has to have one.
            return std::make_shared<CoinPurchase>(offer.GetCoinPriceNow().value(),
                                                  std::move(goods));
        case SpecialOfferTypeEnum::Free: break;
    }
    // Free offers get here through the break. The name joins the id and the purchases left: id
    // "gift" with 2 left gives "gift 2", so claims made at different counts have different names.
    const auto present = std::make_shared<FreePurchase>(std::move(goods));
    present->CommonName = Format("{0} {1}", offer.FeatureInstanceId(), offer.PurchasesLeft());
    return present;
}

// Works out everything once, when the pop-up opens. The fields are const, so the purchase, the
// reports and the reward display agree with each other even if the offer changes later.
OfferOnSale::OfferOnSale(const SpecialOffer& offer)
    : offer(offer),
      description(offer),
      rewards(offer.GetReward()),
      purchase(PurchaseOf(offer)),
      type(offer.GetType()) {}

// ---------------------------------------------------------------- displays
std::shared_ptr<VisualReward> SpecialOfferPurchaseFlow::CreateVisualReward(
    std::vector<GameItemAmount> rewards) const {
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage.items = std::move(rewards);
    const auto reward = displays_.visualRewards.CreateVisualReward(package);
    reward->viewSetup.blurBackground = true;
    return reward;
}

// The player has the goods already, and may have got or spent coins since. So the counters end at
// what the player has now.
std::shared_ptr<IFlow> SpecialOfferPurchaseFlow::CreateRewardFlow(
    std::shared_ptr<VisualReward> reward) const {
    // With 120 held and 50 received, the counter runs from 70 to 120. If the player has spent
    // coins and holds only 30, it runs from 0 to 30, because the start can't be negative. Items
    // without a held amount keep the values they came with.
    for (VisualRewardItem& item : reward->items)
        if (const auto held = displays_.held.TryGetAmount(item.itemAmount.id)) {
            item.endAmount = *held;
            item.startAmount = std::max(0, *held - item.itemAmount.amount);
        }
    return displays_.rewardFlows.CreateAutoOpenClaimFlow(std::move(reward));
}

// ---------------------------------------------------------------- purchases
void SpecialOfferPurchaseFlow::Buy(std::shared_ptr<OfferOnSale> sale) {
    // The first check keeps a second press from starting another purchase while one runs. The
    // second covers a sale that is already finished but whose view hasn't gone yet.
    if (!fiber_.IsTerminated() || sale->closeView) return;
    // Reported before the fiber starts, because the sale is moved away there.
    rules_.reporter.LogSpecialOfferBuyStarted(sale->description);
    fiber_.Start(DoPurchase(std::move(sale)));
}

// Buys first and animates afterwards. The view can vanish at any co_yield, so what comes after one
// checks isShown or the view again before touching the screen.
Routine SpecialOfferPurchaseFlow::DoPurchase(std::shared_ptr<OfferOnSale> sale) {
    const auto setBusy = [sale](bool busy) {
        if (sale->view) sale->view->isBusy = busy;
    };
    const auto reward = CreateVisualReward(sale->rewards);
    const EnumeratorResult<PurchaseResult> result;
    co_yield rules_.shop.Purchase(*sale->purchase, "SpecialOffer_" + sale->description.analyticsId,
                                  result);
    if (!result.value.Success) {
        rules_.reporter.LogSpecialOfferBuyAborted(sale->description);
        // Sell ignores the dismiss button for free offers, so a failed claim would leave the
        // player stuck. Other offers stay open for another try.
        sale->closeView |= sale->type == SpecialOfferTypeEnum::Free;  // the player can't dismiss it
        co_return;
    }
    // While the view is busy, Sell doesn't look for pending purchases. Otherwise it could take
    // this purchase, which is pending until Complete, for a late payment and complete it too.
    setBusy(true);
    // Also clears the flag if the fiber is ended early. setBusy holds the sale itself and checks
    // the view, so it may run after the view is gone.
    co_yield OnExit([setBusy] { setBusy(false); });
    if (sale->type == SpecialOfferTypeEnum::Coins) co_yield PayWithCoins(sale);
    if (!sale->isShown) co_return;  // the marker stays, so the next pop-up shows the goods
    Complete(sale->offer, sale->description, false);
    sale->view->RemoveCurrencyWidget();
    sale->deliveryFlow = CreateRewardFlow(reward);
    // Notifies the flow now. Otherwise the counters would already show the goods that are about to
    // fly in.
    if (auto* const notified = dynamic_cast<INotifiedFlow*>(sale->deliveryFlow.get()))
        notified->Enter({});
    // Set last, because it ends the loop in Sell, and Run then expects to find deliveryFlow.
    sale->closeView = true;
}

static int CoinsIn(const std::vector<GameItemAmount>& rewards) {
    int coins = 0;
    for (const GameItemAmount& reward : rewards)
        if (reward.id.item == InventoryItem::Coin) coins = reward.amount;
    return coins;
}

Routine SpecialOfferPurchaseFlow::PayWithCoins(std::shared_ptr<OfferOnSale> sale) {
    // Nothing flies if there is no view to fly to or nothing was paid. DoPurchase checks isShown
    // once more afterwards, because the view may close during the animation.
    if (!sale->isShown || sale->description.coinPrice == 0) co_return;
    const auto flow =
        displays_.spendAnimations.Create({.targetTransform = sale->view->PriceNewCoinsPivot(),
                                          .targetView = Ref<IView>(sale->view->AsView()),
                                          .cost = sale->description.coinPrice,
                                          .currencyId = InventoryItem::Coin,
                                          .currencyReward = CoinsIn(sale->rewards),
                                          .blockWidget = true});
    co_yield flow->Run();
}

// All in one step: an offer that is used up mustn't stay on sale if the rest is cancelled.
void SpecialOfferPurchaseFlow::Complete(const SpecialOffer& offer,
                                        const PurchaseDescription& purchase, bool deferred) {
    rules_.reporter.LogSpecialOfferBuyPurchased(purchase, deferred);
    offer.ConsumePendingPurchase();
    if (offer.ShouldDeactivate())
        rules_.activation.DeactivateOffer(offer.FeatureInstanceId(),
                                          DeactivationReason::RewardGiven);
}

// ---------------------------------------------------------------- late payments
// Prefers the goods that were paid for, because the offer may contain others by now.
std::vector<GameItemAmount> SpecialOfferPurchaseFlow::TakeLateRewards(
    const SpecialOffer& offer) const {
    // The marker is an item among the paid goods that ties a purchase to its offer.
    const GameItemAmount marker =
        SpecialOffersGameItemConsumer::MarkerOf(offer.FeatureInstanceId());
    for (const SerializablePurchase& paid :
         rules_.deferredPurchases.GetCompletedDeferredIapPurchases()) {
        // A copy, so the goods survive the removal of the purchase below. Returning right after
        // the removal also means that the loop never continues over a changed list.
        std::vector<GameItemAmount> rewards = paid.GameItems.items;
        // erase returns how many markers it removed. Zero means that the purchase belongs to
        // another offer. A match also takes the marker out of the goods, so it isn't displayed as
        // a reward.
        if (!std::erase(rewards, marker)) continue;
        rules_.deferredPurchases.Remove(paid);
        return rewards;
    }
    // Reached if no completed deferred purchase carries the marker, as with a coin purchase whose
    // pop-up closed too early.
    return offer.GetReward();
}

std::shared_ptr<IFlow> SpecialOfferPurchaseFlow::CompleteLatePurchase(const SpecialOffer& offer) {
    // Has to come before Complete, which may deactivate the offer whose goods are read here.
    const std::vector<GameItemAmount> rewards = TakeLateRewards(offer);
    Complete(offer, PurchaseDescription(offer), true);
    return CreateRewardFlow(CreateVisualReward(rewards));
}

// ---------------------------------------------------------------- the view
// Formats a price in coins. A price in money stays as it is.
static std::string FormatOfferPrice(const std::string& price) {
    // "1500" is read as a number and formatted, while "$4.99" comes back unchanged. So does an
    // empty price, which SetupLabels uses to hide the label.
    const auto coins = ReadNumber<int>(price);
    return coins ? L::FormatNumber(*coins) : price;
}

static void SetupLabels(const ISpecialOfferView& view, const SpecialOffer& offer) {
    const auto metaData = offer.GetMetaData();
    const SpecialOfferTypeEnum type = offer.GetType();
    // All labels get the shadow colour of the new price.
    const auto label = [&](LabelConfig config, bool isShown, std::string text) {
        // The config is passed by value, so this doesn't change the metadata of the offer.
        config.ShadowColor = metaData->NewPrice.ShadowColor;
        return LabelConfigDTO(config, isShown, std::move(text), type);
    };
    const std::string now = FormatOfferPrice(offer.GetPriceNow()),
                      before = FormatOfferPrice(offer.GetPriceBefore()),
                      &reduction = metaData->Discount.PriceReduction;
    const bool isReduced = !reduction.empty();
    view.SetupNewPrice(label(metaData->NewPrice, !now.empty(), now));
    LabelConfigDTO old = label(metaData->OldPrice, !before.empty(), before);
    // The old price may be of another kind than the new one. If an offer for coins has the old
    // price "$9.99", its label is set up as money, although the new price stays in coins.
    if (!ReadNumber<int>(offer.GetPriceBefore())) old.offerType = SpecialOfferTypeEnum::IAP;
    view.SetupOldPrice(old);
    view.SetupBuyNow(label(metaData->BuyNow, metaData->BuyNow.ShowLabel,
                           offer.IsFree() ? L::Get("Claim") : L::Get("Buy Now")));
    // A reduction of "30" gives "30%" on the first label. The second gets no text of its own and
    // shares only style and visibility.
    view.SetupReductionLabels(
        label(metaData->Discount, isReduced, Format(L::Get("{0}%"), reduction)),
        label(metaData->Discount, isReduced, ""));
    view.SetupTimer(label(metaData->Timer, metaData->Timer.ShowLabel, offer.GetTimeLeft()));
    const int left = offer.PurchasesLeft();
    // The count is hidden for the last purchase: it shows with 2 left, but not with 1.
    view.SetupPurchaseCount(label(metaData->PurchaseCount, left > 1, ""));
    view.SetPurchasesLeft(left);
}

Ref<ISpecialOfferView> SpecialOfferFlow::CreateView() const {
    const auto picture = offer_.LoadTexture();
    // Checked before a view is created, so that no empty view is left behind.
    if (!picture) return {};
    const auto metaData = offer_.GetMetaData();
    const SpecialOfferOverview& overview = metaData->Overview;
    ISpecialOfferView& view = displays_.views.CreateView(overview);
    view.SetTitle(L::Get(overview.NotificationDisplayName));
    // A free offer has no dismiss button, whatever the configuration says.
    view.SetVisibilityOnDismissButton(overview.ShowDismissButton && !offer_.IsFree());
    view.SetTexture(picture);
    SetupLabels(view, offer_);
    if (metaData->Rewards.AutomaticRewardLayout) view.SetRewardContent(metaData->Rewards.Reward);
    return view;
}

// ---------------------------------------------------------------- the flow
Routine SpecialOfferFlow::Run() {
    // Keeps this flow alive while the routine is suspended, since it uses members after each wait.
    const auto self = shared_from_this();
    offer_.SetLastShowingTimeStamp();
    // Has to be read before Reset. Sell puts this value back if it is terminated.
    coolDownBefore_ = rules_.coolDown.GetCoolDownTimeStamp();
    rules_.coolDown.Reset();
    rules_.reporter.LogSpecialOfferFlowStarted(offer_, reason_);
    if (offer_.PendingPurchaseExists()) {
        const auto arrival = purchases_.CompleteLatePurchase(offer_);
        co_yield arrival->Run();
        co_return;
    }
    const Ref<ISpecialOfferView> view = CreateView();
    if (!view) co_return;
    const auto sale = std::make_shared<OfferOnSale>(offer_);
    sale->view = view;
    // The view stays up as long as Sell runs, so the goods below appear after it has closed.
    co_yield displays_.views.ShowDuring(view, Sell(sale));
    if (sale->deliveryFlow) co_yield sale->deliveryFlow->Run();
}

// Sells what the view has shown, even if the offer's time runs out in the meantime.
Routine SpecialOfferFlow::Sell(std::shared_ptr<OfferOnSale> sale) {
    // A local variable, so the lock lasts until this routine ends, in whatever way.
    const auto prices = rules_.products.LockPrices();
    sale->isShown = true;
    co_yield OnExit([sale] { sale->isShown = false; });
    // If this is terminated, for example by another screen, the offer may soon open again.
    co_yield OnTerminate([&coolDown = rules_.coolDown, before = coolDownBefore_] {
        coolDown.SetCoolDownTimeStamp(before);
    });
    // Both connections end with this routine. Their handlers refer to its variables and mustn't
    // outlive it.
    const Connection accepted =
                         sale->view->OnAcceptButtonClicked.Connect([&] { purchases_.Buy(sale); }),
                     dismissed = sale->view->OnDismissButtonClicked.Connect([&] {
                         if (sale->type != SpecialOfferTypeEnum::Free) sale->closeView = true;
                     });
    // The view may also be destroyed from outside, which empties the reference.
    while (sale->view && !sale->closeView) {
        sale->view->SetTimeLeft(offer_.GetTimeLeft());
        // Everything is checked again after the wait, because the purchase or another screen may
        // have changed it in the meantime.
        co_yield NextStep;
        // A late payment for this very offer has arrived, so it isn't sold again.
        if (!sale->view || sale->view->isBusy || !offer_.PendingPurchaseExists()) continue;
        // Run plays this flow once the view is gone, just as after a normal purchase.
        sale->deliveryFlow = purchases_.CompleteLatePurchase(offer_);
        sale->closeView = true;
    }
}
