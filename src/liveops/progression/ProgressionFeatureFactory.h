// Creates a feature that opens at a level from the parts that only this feature can provide: the
// type of its runs, its assets, and what it does. See sample/ThemedSample.h.
//
//   factory.CreateFeature("ThemedSample", handler_, assets_, client_, button_,
//                         RegisterFeatureTimer::Yes);
//
// The configuration must have the same id in "ProgressionFeaturesConfig" (or the feature stays
// off), "Placements" (or its runs don't end) and "FeatureSideButtonsPriority" (or it has no
// button).
#pragma once
#include "ProgressionFeature.h"
#include "ProgressionFeatureActivation.h"

class FeatureLocks;
class ProgressionFeatureButtonController;
class ProgressionFeatureInfoButtonLifecycleHandler;
struct IFeatureActivatorRegistry;
struct IFeatureSideButtonAnimatorRegistry;
struct IFeatureSideButtonsRegistry;
struct IFeatureTimerRegistry;
struct IFlowStack;
struct ILevelSessionBasicEvents;
struct IMainProgressionModel;
struct IPlacementRunnableRegistry;
struct IProgressionFeaturesModel;
struct IViewPresentation;

enum class RegisterFeatureTimer { No, Yes };  // No: the feature has a countdown of its own

struct ProgressionFeatureServices {
    IFeatureManager& featureManager;
    IMainProgressionModel& mainProgressionModel;
    IProgressionFeatureConfigGetter& config;
    IFeatureActivatorRegistry& activatorRegistry;
    IPlacementRunnableRegistry& placementRegistry;
    IViewPresentation& viewPresentation;
    IFeatureSideButtonsRegistry& sideButtonsRegistry;
    IFeatureSideButtonAnimatorRegistry& sideButtonAnimatorRegistry;
    IProgressionFeaturesRegistry& featuresRegistry;
    IFlowStack& flowStack;
    IProgressionFeaturesModel& model;
    ILevelSessionBasicEvents& levelSessionEvents;
    IFeatureTimerRegistry& timerRegistry;
    ProgressionFeatureInfoButtonLifecycleHandler& infoButtons;
    FeatureLocks& locks;
};

// Call its functions while modules are created. All arguments must live as long as the program.
class ProgressionFeatureFactory {
public:
    explicit ProgressionFeatureFactory(const ProgressionFeatureServices& services)
        : services_(services) {}

    template <class Instance, class MetaData, class Type>
    ProgressionFeature& CreateFeature(const std::string& featureId,
                                      FeatureTypeHandler<Instance, MetaData, Type>& handler,
                                      IProgressionFeatureAssets& assets,
                                      IProgressionFeatureClient& client,
                                      ProgressionFeatureButtonController& buttonController,
                                      RegisterFeatureTimer registerTimer) const {
        const auto activation = std::make_shared<ProgressionFeatureActivation<MetaData>>(
            featureId, services_.featureManager, handler, services_.config);
        services_.featureManager.RegisterFeatureHandler(handler);
        ProgressionFeature& feature = CreateManagedFeature(featureId, *activation, handler, assets,
                                                           client, buttonController, registerTimer);
        feature.parts.push_back(activation);
        return feature;
    }

    // For features with an activation class of their own. They must have registered the handler.
    ProgressionFeature& CreateManagedFeature(const std::string& featureId,
                                             IFeatureActivation& activation,
                                             IFeatureTypeHandler& handler,
                                             IProgressionFeatureAssets& assets,
                                             IProgressionFeatureClient& client,
                                             ProgressionFeatureButtonController& buttonController,
                                             RegisterFeatureTimer registerTimer) const;

private:
    const ProgressionFeatureServices& services_;
};
