// Creates what all features that open at a level have in common.
#pragma once
#include "ProgressionFeatureAssets.h"
#include "ProgressionFeatureFactory.h"
#include "ProgressionFeatureInfoButton.h"
#include "ProgressionFeaturesModel.h"
#include "ProgressionFeaturesRegistry.h"

// Owns the objects that features share and passes them on in two bundles, services_ for the
// factory and assetsServices_ for the themes. themes refers to assetsServices_ inside this object,
// and so do the assets built with it. This object must therefore outlive them, and a copy of it
// would still point into the original.
class FeaturesCommonSystemComposer {
public:
    FeaturesCommonSystemComposer(
        IConfigGetter<ProgressionFeaturesConfig>& config, IFeatureManager& featureManager,
        IMainProgressionModel& mainProgression, IFeatureActivatorRegistry& activators,
        IPlacementRunnableRegistry& placements, IViewPresentation& viewPresentation,
        IFeatureSideButtonsRegistry& sideButtons,
        IFeatureSideButtonAnimatorRegistry& sideButtonAnimators, IUserSettings& userSettings,
        IFlowStack& flowStack, ILevelSessionBasicEvents& levels, IFeatureTimerRegistry& timers,
        IAutomaticAssetBundlesAccessRepository& archives,
        IBackgroundTaskRunner& backgroundTaskRunner, AssetSyncEvents& assetSyncEvents,
        ThemedFeatureAssetsGenerator& themedAssets, FeatureLocks& locks)
        : model(userSettings),
          progressionConfigGetter(config),
          services_{featureManager,
                    mainProgression,
                    progressionConfigGetter,
                    activators,
                    placements,
                    viewPresentation,
                    sideButtons,
                    sideButtonAnimators,
                    registry,
                    flowStack,
                    model,
                    levels,
                    timers,
                    progressionFeatureInfoButtonLifecycleHandler,
                    locks},
          assetsServices_{archives, backgroundTaskRunner, mainProgression, progressionConfigGetter,
                          assetSyncEvents},
          themes{featureManager, themedAssets, assetsServices_} {}

    // Members are created in the order of declaration, whatever the order in the constructor's
    // list. These four come first because services_ is built from them, and assetsServices_ needs
    // progressionConfigGetter too.
    ProgressionFeaturesRegistry registry;
    ProgressionFeaturesModel model;
    ProgressionFeatureConfigGetter progressionConfigGetter;
    ProgressionFeatureInfoButtonLifecycleHandler progressionFeatureInfoButtonLifecycleHandler;

private:
    const ProgressionFeatureServices services_;
    ProgressionFeatureAssetsServices assetsServices_;

public:
    // Public, but declared after the private bundles, since its initializer reads services_, and
    // themes takes assetsServices_. Next to the other public members, both would use bundles that
    // aren't created yet.
    ProgressionFeatureFactory progressionFeatureFactory{services_};
    ProgressionFeatureThemes themes;
};
