#include "ProgressionFeaturePlacement.h"

#include "IProgressionFeatureClient.h"
#include "ProgressionFeature.h"
#include "ProgressionFeatureActivator.h"
#include "ProgressionFeatureViews.h"
#include "ProgressionFeaturesConfig.h"
#include "ProgressionFeaturesModel.h"

std::string ProgressionFeaturePlacement::ID() const { return feature_.FeatureId; }

// After an early end, the feature's views still open once more, to show how the run went.
Routine ProgressionFeaturePlacement::Run(IPlacementViewMediator&, EnumeratorResult<bool>) {
    IProgressionFeatureActivator& activator = feature_.ProgressionFeatureActivator;
    IProgressionFeatureClient& client = feature_.Client;
    if (!activator.IsActive() || !feature_.Assets.AreAssetsAvailable()) co_return;
    if (client.ShouldDeactivateFeatureEarly()) {
        activator.Deactivate();
    } else if (activator.ShouldDeactivate() && client.CanDeactivateFromPlacementFlow()) {
        const std::string ended = activator.FeatureInstanceId();
        co_yield client.FeatureDeactivatedFromPlacementFlow();
        // Another device may have begun the next run in the meantime.
        if (activator.FeatureInstanceId() == ended) activator.Deactivate();
        co_return;
    }
    co_yield ShowViews();
    if (feature_.Assets.AreAssetsAvailable()) co_yield client.FeatureMainPlacementFlow();
}

Routine ProgressionFeaturePlacement::ShowViews() const {
    const auto entry = config_.TryGetConfig(feature_.FeatureId);
    if (!entry) co_return;
    constexpr auto now = ViewTrigger::Placement;
    if (ShouldShow(entry->IntroViewBehaviour, now, model_.HasIntroViewBeenSeen(feature_.FeatureId)))
        co_yield feature_.IntroViewController.Run();
    if (ShouldShow(entry->InfoViewBehaviour, now, model_.HasInfoViewBeenSeen(feature_.FeatureId)))
        co_yield feature_.InfoViewController.Run();
}
