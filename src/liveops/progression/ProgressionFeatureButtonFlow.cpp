#include "ProgressionFeatureButtonFlow.h"

#include "IProgressionFeatureClient.h"
#include "ProgressionFeature.h"
#include "ProgressionFeatureActivator.h"
#include "ProgressionFeatureButton.h"
#include "ProgressionFeatureViews.h"
#include "ProgressionFeaturesModel.h"

Routine ProgressionFeatureButtonFlow::Run() {
    if (!config_ || !config_->FeatureEnabled || !feature_.Assets.AreAssetsAvailable()) co_return;
    const std::string& id = feature_.FeatureId;
    constexpr auto now = ViewTrigger::FeatureButton;
    if (ShouldShow(config_->InfoViewBehaviour, now, model_.HasInfoViewBeenSeen(id)))
        co_yield feature_.InfoViewController.Run();
    if (ShouldShow(config_->IntroViewBehaviour, now, model_.HasIntroViewBeenSeen(id)))
        co_yield feature_.IntroViewController.Run();
    // Players now know the feature, so it mustn't introduce itself later.
    if (!model_.HasIntroViewBeenSeen(id)) model_.SetIntroViewHasBeenSeen(id, true);
    // Another device may have ended the run while the views were open, or begun the next one.
    if (feature_.ProgressionFeatureActivator.IsActive() && feature_.Assets.AreAssetsAvailable())
        co_yield feature_.Client.FeatureButtonFlow();
}

ProgressionFeatureButtonFlowHandler::ProgressionFeatureButtonFlowHandler(
    const ProgressionFeature& feature, ProgressionFeatureButtonController& buttonController,
    IFlowStack& flowStack, IProgressionFeaturesModel& model,
    const IProgressionFeatureConfigGetter& config)
    : pressed_(buttonController.ButtonPressed.Connect([&feature, &flowStack, &model, &config] {
          if (!flowStack.IsFlowInStack<ProgressionFeatureButtonFlow>())
              flowStack.Push(std::make_shared<ProgressionFeatureButtonFlow>(
                  feature, model, config.TryGetConfig(feature.FeatureId)));
      })) {}
