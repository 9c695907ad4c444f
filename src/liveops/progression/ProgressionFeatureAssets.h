// The themes of a feature that opens at a level. They are downloaded ahead of time, unless they
// ship with the game. They contain these templates, and those that the feature's own model adds:
//
//   IntroView.json, InfoView.json, FeatureButton.json
#pragma once
#include "IProgressionFeatureAssets.h"
#include "ProgressionFeatureAssetsDownloader.h"
#include "ProgressionFeatureButton.h"
#include "ProgressionFeatureViews.h"
#include "liveops/themes/ThemedFeatureAssets.h"

struct ProgressionFeatureAssetModel : FeatureAssetModel {
    using FeatureAssetModel::FeatureAssetModel;
    ProgressionFeatureIntroView& CreateIntroView() {
        return Create<ProgressionFeatureIntroView>("IntroView");
    }
    ProgressionFeatureInfoView& CreateInfoView() {
        return Create<ProgressionFeatureInfoView>("InfoView");
    }
    ProgressionFeatureButton& CreateFeatureButton(Node& parent) {
        return Create<ProgressionFeatureButton>("FeatureButton", parent);
    }
    std::string GetFeatureButtonPath() const { return *Archive().FindAsset("FeatureButton"); }
};

// Ignores themes as long as ShouldDownloadAssets is false, so that none is downloaded too early.
template <class MetaData> class ProgressionFeatureThemeNameRetriever final
    : public ThemedFeatureNameRetriever<MetaData> {
public:
    ProgressionFeatureThemeNameRetriever(const IFeatureManager& featureManager,
                                         const IFeatureTypeHandler& handler, std::string featureId,
                                         const ProgressionFeatureAssetsServices& services)
        : ThemedFeatureNameRetriever<MetaData>(featureManager, handler),
          featureId_(std::move(featureId)),
          services_(services) {}

private:
    bool CanUseThemes() const override { return ShouldDownloadAssets(services_, featureId_); }

    const std::string featureId_;
    const ProgressionFeatureAssetsServices& services_;
};

struct ProgressionFeatureThemes {
    IFeatureManager& featureManager;
    ThemedFeatureAssetsGenerator& generator;
    ProgressionFeatureAssetsServices& services;
};

template <class Model, class MetaData> class ProgressionFeatureAssets final
    : public IProgressionFeatureAssets {
public:
    // The id is also the name of its folder in content/Themes.
    ProgressionFeatureAssets(const std::string& featureId, const IFeatureTypeHandler& handler,
                             const ProgressionFeatureThemes& themes)
        : theme_(themes.featureManager, handler, featureId, themes.services),
          assets_(themes.generator.SetupFeatureAssets<Model, MetaData>(featureId, theme_, handler)),
          downloader_(featureId, *assets_, assets_->Identifier(), themes.services) {}

    bool AreAssetsAvailable() const override { return assets_->AreAssetsAvailable(); }
    bool ArePrerequisitesResolved() const override { return assets_->ArePrerequisitesResolved(); }
    ProgressionFeatureIntroView& CreateIntroView() override { return Get().CreateIntroView(); }
    ProgressionFeatureInfoView& CreateInfoView() override { return Get().CreateInfoView(); }
    ProgressionFeatureButton& CreateFeatureButton(Node& parent) override {
        return Get().CreateFeatureButton(parent);
    }
    std::string GetFeatureButtonPath() const override { return Get().GetFeatureButtonPath(); }
    Model& Get() const { return assets_->GetAssetModel(); }  // for the feature's own views

private:
    const ProgressionFeatureThemeNameRetriever<MetaData> theme_;
    const std::unique_ptr<IThemedFeatureAssets<Model>> assets_;
    const ProgressionFeatureAssetsDownloader downloader_;
};
