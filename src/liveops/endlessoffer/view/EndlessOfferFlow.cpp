#include "EndlessOfferFlow.h"

#include "EndlessOfferButton.h"
#include "EndlessOfferMainView.h"
#include "economy/store/IProducts.h"
#include "economy/store/InAppProduct.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

EndlessOfferFeatureButton& EndlessOfferAssetModel::CreateEndlessOfferFeatureButton(
    Node& parent) const {
    return Create<EndlessOfferFeatureButton>("EndlessOfferFeatureButton", parent);
}
EndlessOfferMainView& EndlessOfferAssetModel::CreateEndlessOfferMainView() const {
    return Create<EndlessOfferMainView>("EndlessOfferMainView");
}

// ---------------------------------------------------------------- what a box shows
std::string EndlessOfferFlow::GetPriceText(const EndlessOfferWidgetTierData& tier) const {
    using enum EndlessOfferTierPurchaseType;
    if (tier.PurchaseType == Free) return L::Get("Free");
    if (tier.PurchaseType == Coin) {
        const auto price = tier.CoinPrice();
        return price ? L::FormatNumber(*price) : "";
    }
    const auto product = services_.products.GetProductFromIdentifier(
        InAppProductKorvaneInfo::FullIdentifier(tier.PurchaseTypeData));
    return product ? product->FormattedPrice() : L::Get("Purchase");
}

EndlessOfferBox EndlessOfferFlow::BoxAt(int place) const {
    return {featureId_, place, *metaData_->GetTier(place)};
}

EndlessOfferWidgetData EndlessOfferFlow::DataOf(const EndlessOfferBox& box) const {
    return {.Progress = box.progress,
            .PriceText = GetPriceText(box.tier),
            .IsPaidWithCoins = box.tier.PurchaseType == EndlessOfferTierPurchaseType::Coin,
            .Rewards = {.items = box.tier.Rewards},
            .RewardChest = box.tier.RewardChest,
            .CanClaim = box.progress == progress_ && services_.purchaser.CanBeBought(box)};
}

std::vector<EndlessOfferWidgetData> EndlessOfferFlow::GetViewData() const {
    std::vector<EndlessOfferWidgetData> data;
    for (int i = 0; i <= metaData_->CustomSettings.OffersShown; ++i)
        if (metaData_->GetTier(progress_ + i)) data.push_back(DataOf(BoxAt(progress_ + i)));
    return data;
}

// ---------------------------------------------------------------- while the row is open
Routine EndlessOfferFlow::Run() {
    const auto self = shared_from_this();
    featureId_ = services_.endlessOffer.FeatureId();
    metaData_ = services_.endlessOffer.MetaData();
    progress_ = services_.endlessOffer.GetCurrentProgress();
    if (!metaData_ || !metaData_->GetTier(progress_)) co_return;
    view_ = assets_.GetAssetModel().CreateEndlessOfferMainView();
    view_->Show(GetViewData());
    co_yield ShowDuring(viewPresentation_, view_, RunUntilClosed());
}

bool EndlessOfferFlow::IsRunActive() const {
    return services_.endlessOffer.FeatureId() == featureId_ &&
           services_.endlessOffer.TimeLeftSecondsFeature() > 0;
}

bool EndlessOfferFlow::IsOutdated() const {
    return IsRunActive() && services_.endlessOffer.GetCurrentProgress() > progress_;
}

Routine EndlessOfferFlow::RunUntilClosed() {
    const auto prices = services_.products.LockPrices();
    const Connection dismissed = view_->Dismiss.Connect([this] { isClosing_ = true; }),
                     claimed = view_->ClaimReward.Connect([this] { Claim(); });
    bool isOver = false;  // only set after a purchase: the box is sold even if the run has ended
    while (view_ && !isClosing_ && !(isOver && !view_->IsAnimating())) {
        co_yield NextStep;
        if (!view_) co_return;
        if (isBuying_ && !services_.purchaser.IsBuying()) {
            isOver = purchaseResult_.value == EndlessOfferPurchaseState::SuccessfulPurchase &&
                     !IsRunActive();
            ShowPurchaseResult();
        } else if (!isBuying_ && !view_->IsAnimating()) {
            ReplaceIfOutdated();
        }
    }
    if (!view_ || !rewardFlow_ || isBuying_) co_return;
    view_->isBuying = true;
    co_yield rewardFlow_->Run();  // shows the goods of the last box
}

// Creates the picture of the goods before buying them, so that mystery boxes show their real
// contents.
void EndlessOfferFlow::Claim() {
    if (isClosing_ || isBuying_ || services_.purchaser.IsBuying() || IsOutdated()) return;
    const EndlessOfferBox box = BoxAt(progress_);
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage.items = box.tier.Rewards;
    rewardFlow_ = services_.rewardFlows.CreateFloatAwayFlow(
        services_.visualRewards.CreateVisualReward(package),
        view_->FirstWidget()->RewardPosition());
    isBuying_ = view_->isBuying = true;
    services_.purchaser.Buy(box, purchaseResult_);
}

void EndlessOfferFlow::ShowPurchaseResult() {
    isBuying_ = view_->isBuying = false;
    if (purchaseResult_.value != EndlessOfferPurchaseState::SuccessfulPurchase) {
        rewardFlow_ = nullptr;
        return view_->RefreshFirst(DataOf(BoxAt(progress_)));
    }
    ++progress_;
    if (metaData_->GetTier(progress_))
        view_->AnimateSuccessfulPurchase(GetViewData(), std::exchange(rewardFlow_, nullptr));
    else
        isClosing_ = true;  // that was the last box
}

void EndlessOfferFlow::ReplaceIfOutdated() {
    if (!IsOutdated()) return;
    progress_ = services_.endlessOffer.GetCurrentProgress();
    if (metaData_->GetTier(progress_))
        view_->Replace(GetViewData());
    else
        isClosing_ = true;
}

bool EndlessOfferFlow::PressFirstBox() const {
    EndlessOfferWidget* const first =
        view_ && !isBuying_ && !view_->IsAnimating() ? view_->FirstWidget() : nullptr;
    if (!first || !first->CanClaim()) return false;
    first->InvokeWidgetPressed();
    return true;
}
