// The assets of a season, from content/Themes/SeasonPass. The calendar names the theme.
#pragma once
#include "liveops/seasonpass/ISeasonPassFeature.h"
#include "liveops/seasonpass/SeasonPassState.h"
#include "liveops/themes/ThemedFeatureAssets.h"

class SeasonPassEndView;
class SeasonPassFeatureButton;
class SeasonPassInfoView;
class SeasonPassIntroView;
class SeasonPassMainView;
class SeasonPassPurchasedView;
class SeasonPassPurchaseView;
class SeasonPassReminderView;
class SeasonPassStage;
class SeasonPassSystemComposer;

struct SeasonPassAssetModel : FeatureAssetModel {
    using FeatureAssetModel::FeatureAssetModel;
    SeasonPassStage& CreateSeasonPassRewardStage(Node& parent) const;
    SeasonPassFeatureButton& CreateSeasonPassFeatureButton(Node& parent) const;
    SeasonPassEndView& CreateSeasonPassEndView() const;
    SeasonPassInfoView& CreateSeasonPassInfoView() const;
    SeasonPassIntroView& CreateSeasonPassIntroView() const;
    SeasonPassMainView& CreateSeasonPassMainView() const;
    SeasonPassPurchasedView& CreateSeasonPassPurchasedView() const;
    SeasonPassPurchaseView& CreateSeasonPassPurchaseView() const;
    SeasonPassReminderView& CreateSeasonPassReminderView() const;
    std::unique_ptr<Node> CopyOfToken() const;  // the icon of a point
};

// Only uses themes if the player has a season, or is far enough for one. Ask for the theme each
// time, because the next season may have another one.
class SeasonPassTheme : public ThemedFeatureNameRetriever<SeasonPassMetaData> {
public:
    SeasonPassTheme(IFeatureManager& features, const SeasonPassSystemComposer& season);

private:
    bool CanUseThemes() const override;
    const SeasonPassSystemComposer& season_;
};

// If the theme isn't on this device, uses the one that ships with the game. So an active season can
// always be shown, and ended.
class SeasonPassAssetLoader : public ISeasonPassFeatureActivationChecker {
public:
    static constexpr auto featureName = "SeasonPass";

    SeasonPassAssetLoader(ThemedFeatureAssetsGenerator& themes,
                          const FeatureAssetsServices& services, IFeatureManager& features,
                          SeasonPassSystemComposer& season);

    bool AreAssetsReady() const {
        return themed_->AreAssetsAvailable() || fallback_.AreAssetsAvailable();
    }
    SeasonPassAssetModel& GetAssetModel();  // throws if there are none
    std::string ShownTheme() const;
    // A season only begins when its own theme is here.
    bool CanActivateFeature() const override { return themed_->ArePrerequisitesResolved(); }

private:
    struct ShippedTheme final : IAssetIdentifierProvider {
        explicit ShippedTheme(const IFeatureAssetIdentifiers& all) : all(all) {}
        bool CanProvide() const override { return !Get().Id.empty(); }
        AssetIdentifier Get() const override { return {all.GetFallbackIdForFeature(featureName)}; }
        const IFeatureAssetIdentifiers& all;
    };

    const SeasonPassTheme theme_;
    const std::unique_ptr<IThemedFeatureAssets<SeasonPassAssetModel>> themed_;
    const ShippedTheme shipped_;
    FeatureAssets<SeasonPassAssetModel> fallback_;
};
