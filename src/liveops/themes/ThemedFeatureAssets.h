// Gives features another look in each run. The calendar's metadata names the theme, in the member
// Theme of the feature's record. "SeasonPassWinter" is the folder content/Themes/SeasonPass/Winter;
// if there is no such folder, players see the default theme. Each feature gets its assets from
// ThemedFeatureAssetsGenerator:
//
//   assets_(generator.SetupFeatureAssets<SeasonAssets>("SeasonPass", theme_, handler_))
#pragma once
#include "AutomaticAssetBundlePrerequisite.h"
#include "FeatureMetaDataPrerequisites.h"
#include "cloud/themes/FeatureAssets.h"

// The theme of a run, or an empty string.
template <class MetaData> class ThemedFeatureNameRetriever {
public:
    ThemedFeatureNameRetriever(const IFeatureManager& featureManager,
                               const IFeatureTypeHandler& handler)
        : featureManager_(featureManager), handler_(handler) {}
    virtual ~ThemedFeatureNameRetriever() = default;

    std::string GetMetaDataThemeName(const MetaData& metaData) const {
        return CanUseThemes() ? metaData.Theme : "";
    }
    // The theme of the active run. Ask for it each time, because the next run may have another one.
    std::string GetThemeName() const {
        const ActivatedFeature active = featureManager_.GetActivatedFeature(handler_);
        const auto metaData =
            active ? featureManager_.GetFeatureInstanceMetaData<MetaData>(active->GetFeatureData())
                   : nullptr;
        return metaData ? GetMetaDataThemeName(*metaData) : "";
    }

private:
    virtual bool CanUseThemes() const { return true; }

    const IFeatureManager& featureManager_;
    const IFeatureTypeHandler& handler_;
};

template <class MetaData> class ThemedFeatureIdentifierProvider final
    : public IAssetIdentifierProvider {
public:
    explicit ThemedFeatureIdentifierProvider(const ThemedFeatureNameRetriever<MetaData>& theme)
        : theme_(theme) {}
    bool CanProvide() const override { return !theme_.GetThemeName().empty(); }
    AssetIdentifier Get() const override { return {theme_.GetThemeName()}; }

private:
    const ThemedFeatureNameRetriever<MetaData>& theme_;
};

template <class Model> struct IThemedFeatureAssets : IFeatureAssets<Model> {
    // True if everything that the feature's runs need has been downloaded.
    virtual bool ArePrerequisitesResolved() const = 0;
    virtual const IAssetIdentifierProvider& Identifier() const = 0;
};

struct ThemedFeatureAssetsServices {
    IPrerequisites& prerequisites;
    IFeatureManager& featureManager;
    IUnfilteredFeatures& features;
    FeatureAssetsServices& assets;
};

template <class Model, class MetaData> class ThemedFeatureAssets final
    : public IThemedFeatureAssets<Model> {
public:
    ThemedFeatureAssets(const ThemedFeatureAssetsServices& services, const std::string& featureName,
                        const ThemedFeatureNameRetriever<MetaData>& theme,
                        const IFeatureTypeHandler& handler)
        : prerequisites_(services.prerequisites),
          theme_(theme),
          identifier_(services.assets.identifiers, featureName, theme_),
          assets_(services.assets, identifier_),
          prerequisitesProvider_(services.featureManager, services.features, handler,
                                 [&theme, featureName, &listed = services.assets.identifiers](
                                     const MetaData& metaData) -> Prerequisites {
                                     const std::string name = theme.GetMetaDataThemeName(metaData);
                                     if (!listed.IsListed(featureName, name))
                                         return {};  // unlisted themes are never shown
                                     return {std::make_shared<AutomaticAssetBundlePrerequisite>(
                                         AssetIdentifier{name})};
                                 }) {
        services.prerequisites.RegisterProvider(prerequisitesProvider_);
    }

    bool AreAssetsAvailable() const override { return assets_.AreAssetsAvailable(); }
    Model& GetAssetModel() override { return assets_.GetAssetModel(); }
    bool ArePrerequisitesResolved() const override {
        return prerequisites_.ArePrerequisitesResolved(
            prerequisitesProvider_.GetAllPrerequisites());
    }
    const IAssetIdentifierProvider& Identifier() const override { return identifier_; }

private:
    const IPrerequisites& prerequisites_;
    const ThemedFeatureIdentifierProvider<MetaData> theme_;
    const CompositeAssetIdentifierProvider identifier_;
    FeatureAssets<Model> assets_;
    const FeatureMetaDataPrerequisitesProvider<MetaData> prerequisitesProvider_;
};

class ThemedFeatureAssetsGenerator {
public:
    explicit ThemedFeatureAssetsGenerator(const ThemedFeatureAssetsServices& services)
        : services_(services) {}

    // Call this while modules are created. featureName is the name of the folder in content/Themes.
    // theme must live as long as the result.
    template <class Model, class MetaData>
    std::unique_ptr<IThemedFeatureAssets<Model>> SetupFeatureAssets(
        const std::string& featureName, const ThemedFeatureNameRetriever<MetaData>& theme,
        const IFeatureTypeHandler& handler) {
        auto assets = std::make_unique<ThemedFeatureAssets<Model, MetaData>>(services_, featureName,
                                                                             theme, handler);
        generated_.emplace_back(featureName, &assets->Identifier());
        return assets;
    }

    using GeneratedAssets = std::pair<std::string, const IAssetIdentifierProvider*>;
    const std::vector<GeneratedAssets>& GeneratedThemedFeatureAssets() const { return generated_; }

private:
    const ThemedFeatureAssetsServices& services_;
    std::vector<GeneratedAssets> generated_;  // with the feature's name
};
