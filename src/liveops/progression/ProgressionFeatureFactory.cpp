#include "ProgressionFeatureFactory.h"

#include "ProgressionFeatureActivator.h"
#include "ProgressionFeatureButton.h"
#include "ProgressionFeatureButtonFlow.h"
#include "ProgressionFeatureInfoButton.h"
#include "ProgressionFeaturePlacement.h"
#include "ProgressionFeatureTimer.h"
#include "ProgressionFeatureViews.h"
#include "liveops/features/FeatureLocks.h"

namespace {
// Creates parts, and keeps them until the feature takes them.
class Parts {
public:
    template <class T, class... Arguments> T& Make(Arguments&&... arguments) {
        const auto made = std::make_shared<T>(std::forward<Arguments>(arguments)...);
        all.push_back(made);
        return *made;
    }
    std::vector<std::shared_ptr<void>> all;
};
}  // namespace

// The order matters: what registers first reacts first.
ProgressionFeature& ProgressionFeatureFactory::CreateManagedFeature(
    const std::string& featureId, IFeatureActivation& activation, IFeatureTypeHandler& handler,
    IProgressionFeatureAssets& assets, IProgressionFeatureClient& client,
    ProgressionFeatureButtonController& buttonController,
    RegisterFeatureTimer registerTimer) const {
    Parts parts;
    auto& activator = parts.Make<ProgressionFeatureActivator>(
        featureId, activation, assets, services_.mainProgressionModel, services_.config,
        services_.model, client);
    services_.activatorRegistry.Register(activator);
    services_.locks.Add(handler.FeatureType(),
                        [&activator] { return !activator.IsEnabled() || !activator.IsUnlocked(); });
    buttonController.Init(activator);
    services_.sideButtonsRegistry.Register(parts.Make<ProgressionFeatureSideButtonFactory>(
        featureId, assets, activator, buttonController, services_.sideButtonAnimatorRegistry));

    auto& intro =
        parts.Make<ProgressionFeatureIntroViewController>(assets, services_.viewPresentation);
    auto& info =
        parts.Make<ProgressionFeatureInfoViewController>(assets, services_.viewPresentation);
    services_.infoButtons.RegisterViewController(info, featureId);

    ProgressionFeature& feature =
        services_.featuresRegistry.RegisterFeature(std::make_unique<ProgressionFeature>(
            featureId, handler, activation, activator, intro, info, client, assets));
    parts.Make<ProgressionFeatureButtonFlowHandler>(feature, buttonController, services_.flowStack,
                                                    services_.model, services_.config);
    services_.placementRegistry.Register(
        parts.Make<ProgressionFeaturePlacement>(feature, services_.config, services_.model));
    parts.Make<ProgressionFeatureLevelSessionEventsListener>(services_.levelSessionEvents, client);
    parts.Make<ProgressionFeatureViewsTracker>(info, intro, featureId, services_.model);
    if (registerTimer == RegisterFeatureTimer::Yes)
        services_.timerRegistry.RegisterFeatureTimer(
            parts.Make<ProgressionFeatureTimer>(handler, services_.featureManager));
    feature.parts = std::move(parts.all);
    return feature;
}
