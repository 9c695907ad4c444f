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
    const auto product = s_.products.GetProductFromIdentifier(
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
            .CanClaim = box.progress == progress_ && s_.purchaser.CanBeBought(box)};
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
    featureId_ = s_.endlessOffer.FeatureId();
    metaData_ = s_.endlessOffer.MetaData();
    progress_ = s_.endlessOffer.GetCurrentProgress();
    if (!metaData_ || !metaData_->GetTier(progress_)) co_return;
    view_ = assets_.GetAssetModel().CreateEndlessOfferMainView();
    view_->Show(GetViewData());
    co_yield ShowDuring(viewPresentation_, view_, Stay());
}

bool EndlessOfferFlow::GoesOn() const {
    return s_.endlessOffer.FeatureId() == featureId_ &&
           s_.endlessOffer.TimeLeftSecondsFeature() > 0;
}

bool EndlessOfferFlow::HasMoved() const {
    return GoesOn() && s_.endlessOffer.GetCurrentProgress() > progress_;
}

Routine EndlessOfferFlow::Stay() {
    const auto prices = s_.products.HoldPrices();
    const Connection dismissed = view_->Dismiss.Connect([this] { isClosing_ = true; }),
                     claimed = view_->ClaimReward.Connect([this] { Claim(); });
    bool isOver = false;  // set by a purchase only: the box on screen is sold even after the end
    while (view_ && !isClosing_ && !(isOver && !view_->IsAnimating())) {
        co_yield NextStep;
        if (!view_) co_return;
        if (isBuying_ && !s_.purchaser.IsBuying()) {
            isOver = bought_.value == EndlessOfferPurchaseState::SuccessfulPurchase && !GoesOn();
            ShowAnswer();
        } else if (!isBuying_ && !view_->IsAnimating()) {
            FollowRow();
        }
    }
    if (!view_ || !goods_ || isBuying_) co_return;
    view_->isBuying = true;
    co_yield goods_->Run();  // shows the goods of the last box
}

// Creates the picture of the goods before buying them, so that mystery boxes show their real
// contents.
void EndlessOfferFlow::Claim() {
    if (isClosing_ || isBuying_ || s_.purchaser.IsBuying() || HasMoved()) return;
    const EndlessOfferBox box = BoxAt(progress_);
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage.items = box.tier.Rewards;
    goods_ = s_.rewardFlows.CreateFloatAwayFlow(s_.visualRewards.CreateVisualReward(package),
                                                view_->FirstWidget()->RewardPosition());
    isBuying_ = view_->isBuying = true;
    s_.purchaser.Buy(box, bought_);
}

void EndlessOfferFlow::ShowAnswer() {
    isBuying_ = view_->isBuying = false;
    if (bought_.value != EndlessOfferPurchaseState::SuccessfulPurchase) {
        goods_ = nullptr;
        return view_->RefreshFirst(DataOf(BoxAt(progress_)));
    }
    ++progress_;
    if (metaData_->GetTier(progress_))
        view_->AnimateSuccessfulPurchase(GetViewData(), std::exchange(goods_, nullptr));
    else
        isClosing_ = true;  // that was the last box
}

void EndlessOfferFlow::FollowRow() {
    if (!HasMoved()) return;
    progress_ = s_.endlessOffer.GetCurrentProgress();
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
