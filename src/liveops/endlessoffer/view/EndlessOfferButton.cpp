#include "EndlessOfferButton.h"

#include "foundation/flows/run_flow.h"
#include "liveops/placements/IPlacementViewPresenter.h"

bool EndlessOfferPresentableQuery::CanPresent() const {
    return endlessOffer_.IsActive() && assets_.AreAssetsAvailable() && !IsOver();
}

bool EndlessOfferPresentableQuery::IsOver() const {
    const auto metaData = endlessOffer_.MetaData();
    return !metaData || endlessOffer_.TimeLeftSecondsFeature() <= 0 ||
           !metaData->GetTier(endlessOffer_.GetCurrentProgress());
}

FeatureSideButtonInstance* EndlessOfferFeatureSideButtonFactory::CreateInstance(Node& parent) {
    EndlessOfferFeatureButton& button =
        assets_.GetAssetModel().CreateEndlessOfferFeatureButton(parent);
    buttonAssetId_ = assets_.Identifier().Get().Id;
    button.query = &query_;
    pressed_ = button.Pressed.Connect([this] { Pressed.Raise(); });
    ended_ = button.Ended.Connect([this] { Ended.Raise(); });
    return &button;
}

Routine EndlessOfferPlacement::Run(IPlacementViewMediator& placementViewMediator) {
    if (!query_.CanPresent() || endlessOffer_.TimeLeftSecondsCooldown() >= 1) co_return;
    const auto flow = createFlow_(placementViewMediator);
    const std::int64_t before = endlessOffer_.ResetCooldown();
    // If this is terminated, for example by another screen, the cool-down doesn't begin.
    co_yield OnTerminate([this, before] { endlessOffer_.SetCooldownTimeStamp(before); });
    co_yield RunFlow(flow);
}
