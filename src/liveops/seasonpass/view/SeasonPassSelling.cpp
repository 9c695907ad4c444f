#include "SeasonPassSelling.h"

#include "SeasonPassAssets.h"
#include "economy/lives/ILivesManager.h"
#include "economy/store/IProducts.h"
#include "engine/canvas/text.h"
#include "foundation/records/marks.h"
#include "foundation/text/format.h"
#include "liveops/seasonpass/SeasonPassSystemComposer.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- offers
void SeasonPassBuyButton::Members(MemberList& m) {
    m("price", priceText_);
    m("extras", extras_);
    m("extrasText", extrasText_);
    m("extrasSource", extrasSource_, Mark::SourceText);
}

void SeasonPassBuyButton::UpdateVisuals(const SeasonPassPurchasablePass& pass) {
    cachedData_ = pass;
    extras_->SetActive(pass.UnlockedStages > 0);
    extrasText_->Set(Format(L::Get(extrasSource_), pass.UnlockedStages));
    priceText_->Set(pass.FormattedPrice);
}

void SeasonPassPurchaseView::Members(MemberList& m) {
    m("offers", offersPivot_);
    m("buyButton", buySeasonPassButtonPrefab_);
    m("nothingForSale", nothingForSale_);
}

// Without an answer from the store, IAPPurchasePriceFormatterSource returns "-" as the price. The
// pass isn't for sale then.
void SeasonPassPurchaseView::UpdateVisuals(const std::vector<SeasonPassPurchasablePass>& passes) {
    pressed_.clear();
    for (const SeasonPassPurchasablePass& pass : passes) {
        if (!pass.IsAvailable || pass.FormattedPrice == "-") continue;
        Node& node = *buySeasonPassButtonPrefab_.Copy(*offersPivot_);
        node.name = pressed_.empty() ? "Buy" : "Buy" + std::to_string(pressed_.size() + 1);
        node.SetLayerRecursively(offersPivot_->layer);
        auto& button = *node.Find<SeasonPassBuyButton>();
        button.UpdateVisuals(pass);
        pressed_.push_back(
            button.Pressed.Connect([this](const auto& purchase) { BuyPressed.Raise(purchase); }));
    }
    nothingForSale_->SetActive(pressed_.empty());
}

void SeasonPassPurchasedView::Members(MemberList& m) {
    m("heartCounter", heartCounter_);
    m("description", textDescription_);
    m("descriptionSource", descriptionSource_, Mark::SourceText);
}

void SeasonPassPurchasedView::UpdateVisuals(int maxLivesAmount) const {
    heartCounter_->Set(Format(heartSource_, maxLivesAmount));
    textDescription_->Set(Format(L::Get(descriptionSource_), maxLivesAmount));
}

void SeasonPassShowPurchasesButton::Members(MemberList& m) {
    m("canBuy", canBuyPivot_);
    m("bought", alreadyBoughtPivot_);
}

void SeasonPassShowPurchasesButton::Actions(ActionList& a) {
    a("OnButtonPressed", [this] {
        if (canBuySeasonPass_) ButtonPressed.Raise();
    });
}

void SeasonPassShowPurchasesButton::UpdateVisuals(bool canBuySeasonPass) {
    canBuySeasonPass_ = canBuySeasonPass;
    canBuyPivot_->SetActive(canBuySeasonPass);
    alreadyBoughtPivot_->SetActive(!canBuySeasonPass);
}

// ---------------------------------------------------------------- the buttons
SeasonPassShowPurchasesButtonController::SeasonPassShowPurchasesButtonController(
    const SeasonPassSellingServices& services)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      services_(services),
      merged_(services_.views.season.featureEvents.SeasonMerged.Connect([this] { UpdateAll(); })) {}

void SeasonPassShowPurchasesButtonController::Initialize() {
    purchased_ = services_.views.season.seasonPassPurchaser.SeasonPassPurchased.Connect(
        [this] { UpdateAll(); });
}

void SeasonPassShowPurchasesButtonController::InitializeComponent(
    SeasonPassShowPurchasesButton& button) {
    Update(button);
    instantiatedButtons_[&button] = button.ButtonPressed.Connect([this] {
        if (showViewFiber_.IsTerminated()) showViewFiber_.Start(ShowOffers());
    });
}

void SeasonPassShowPurchasesButtonController::UpdateAll() const {
    for (const auto& [button, pressed] : instantiatedButtons_) Update(*button);
}

void SeasonPassShowPurchasesButtonController::Update(SeasonPassShowPurchasesButton& button) const {
    button.UpdateVisuals(IsAnythingLocked());
}

// ---------------------------------------------------------------- the screens
bool SeasonPassShowPurchasesButtonController::IsSeasonOn() const {
    return services_.views.season.CanKeepScreensOpen();
}

bool SeasonPassShowPurchasesButtonController::IsAnythingLocked() const {
    return !services_.views.season.lockedTierStorage.LockedTiers().empty();
}

// Closes the offers if another device has bought the pass, so that nobody pays twice.
Routine SeasonPassShowPurchasesButtonController::ShowOffers() const {
    if (!IsSeasonOn() || !services_.views.assets.AreAssetsReady()) co_return;
    SeasonPassPurchaser& purchaser = services_.views.season.seasonPassPurchaser;
    const Ref<SeasonPassPurchaseView> view =
        services_.views.assets.GetAssetModel().CreateSeasonPassPurchaseView();
    const auto prices = services_.products.LockPrices();
    view->UpdateVisuals(services_.views.season.purchaseFactory.GetPurchasablePasses());
    const Connection buys = view->BuyPressed.Connect(
        [&purchaser](const auto& purchase) { purchaser.PurchaseSeasonPass(purchase); });
    const ViewAnswer<bool> isBought{
        {view->Dismiss, false},
        {purchaser.SeasonPassPurchased, true},
        {services_.views.season.featureEvents.FeatureDeactivated, false}};
    co_yield ShowUntil(services_.views.viewPresentation, view, [this, isBought, &purchaser] {
        return isBought() || !IsSeasonOn() ||
               (purchaser.HasPurchasedSeasonPass() && !IsAnythingLocked());
    });
    if (isBought.ValueOr(false) && IsSeasonOn()) co_yield ShowPurchased();
}

Routine SeasonPassShowPurchasesButtonController::ShowPurchased() const {
    co_yield services_.views.viewPresentation.WaitForAnimatingViews();
    if (!services_.views.assets.AreAssetsReady()) co_return;
    const Ref<SeasonPassPurchasedView> view =
        services_.views.assets.GetAssetModel().CreateSeasonPassPurchasedView();
    view->UpdateVisuals(services_.lives.LifeRegenerationMaxCount());
    const ViewAnswer<bool> dismissed{{view->Dismiss, true}};
    co_yield ShowUntil(services_.views.viewPresentation, view,
                       [this, dismissed] { return dismissed() || !IsSeasonOn(); });
}
