#include "SeasonPassAssets.h"

#include "SeasonPassSelling.h"
#include "SeasonPassSideButton.h"
#include "SeasonPassTrack.h"
#include "SeasonPassViews.h"
#include "liveops/seasonpass/SeasonPassSystemComposer.h"

#include <stdexcept>

using Model = SeasonPassAssetModel;

SeasonPassStage& Model::CreateSeasonPassRewardStage(Node& parent) const {
    return Create<SeasonPassStage>("SeasonPassRewardStage", parent);
}
SeasonPassFeatureButton& Model::CreateSeasonPassFeatureButton(Node& parent) const {
    return Create<SeasonPassFeatureButton>("SeasonPassFeatureButton", parent);
}
SeasonPassEndView& Model::CreateSeasonPassEndView() const {
    return Create<SeasonPassEndView>("SeasonPassEndView");
}
SeasonPassInfoView& Model::CreateSeasonPassInfoView() const {
    return Create<SeasonPassInfoView>("SeasonPassInfoView");
}
SeasonPassIntroView& Model::CreateSeasonPassIntroView() const {
    return Create<SeasonPassIntroView>("SeasonPassIntroView");
}
SeasonPassMainView& Model::CreateSeasonPassMainView() const {
    return Create<SeasonPassMainView>("SeasonPassMainView");
}
SeasonPassPurchasedView& Model::CreateSeasonPassPurchasedView() const {
    return Create<SeasonPassPurchasedView>("SeasonPassPurchasedView");
}
SeasonPassPurchaseView& Model::CreateSeasonPassPurchaseView() const {
    return Create<SeasonPassPurchaseView>("SeasonPassPurchaseView");
}
SeasonPassReminderView& Model::CreateSeasonPassReminderView() const {
    return Create<SeasonPassReminderView>("SeasonPassReminderView");
}
std::unique_ptr<Node> Model::CopyOfToken() const { return Copy("Token"); }

// ---------------------------------------------------------------- theme
SeasonPassTheme::SeasonPassTheme(IFeatureManager& features, const SeasonPassSystemComposer& season)
    : ThemedFeatureNameRetriever(features, season.seasonPassFeatureHandler), season_(season) {}

bool SeasonPassTheme::CanUseThemes() const {
    return season_.seasonPassFeatureActivation.HasActiveFeature() ||
           season_.progressChecker.HasEnoughProgress();
}

SeasonPassAssetLoader::SeasonPassAssetLoader(ThemedFeatureAssetsGenerator& themes,
                                             const FeatureAssetsServices& services,
                                             IFeatureManager& features,
                                             SeasonPassSystemComposer& season)
    : theme_(features, season),
      themed_(themes.SetupFeatureAssets<SeasonPassAssetModel>(featureName, theme_,
                                                              season.seasonPassFeatureHandler)),
      shipped_(services.identifiers),
      fallback_(services, shipped_) {
    season.activationCheckerRegistry.RegisterFeatureActivationChecker(*this);
}

SeasonPassAssetModel& SeasonPassAssetLoader::GetAssetModel() {
    if (themed_->AreAssetsAvailable()) return themed_->GetAssetModel();
    if (fallback_.AreAssetsAvailable()) return fallback_.GetAssetModel();
    throw std::runtime_error("Assets not available for Season Pass!");
}

std::string SeasonPassAssetLoader::ShownTheme() const {
    return themed_->AreAssetsAvailable() ? themed_->Identifier().Get().Id : shipped_.Get().Id;
}
