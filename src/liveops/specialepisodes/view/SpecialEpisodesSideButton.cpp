#include "SpecialEpisodesSideButton.h"

#include "SpecialEpisodesAssets.h"
#include "liveops/specialepisodes/SpecialEpisodesFeature.h"
#include "story/tasks/model/ITaskEvents.h"

bool SpecialEpisodesFeatureSideButtonFactory::CanBeShown() const {
    return services_.specialEpisodes.IsFeatureAvailable() &&
           services_.persistedState.IntroViewShown() &&
           !services_.specialEpisodes.IsCurrentEpisodeSpecial() &&
           services_.assets.AreAssetsAvailable();
}

FeatureSideButtonInstance* SpecialEpisodesFeatureSideButtonFactory::CreateInstance(Node& parent) {
    auto& button = services_.assets.AssetModel().CreateFeatureButton(parent);
    button.pressed = button.OnPress.Connect([this] {
        if (!flowStack_.IsFlowInStack<SpecialEpisodesSwitchAttemptFlow>())
            flowStack_.Push(std::make_shared<SpecialEpisodesSwitchAttemptFlow>(services_));
    });
    return &button;
}

SpecialEpisodesSideButtonRefresher::SpecialEpisodesSideButtonRefresher(
    IFeatureSideButtonsRefresher& sideButtons, SpecialEpisodesIntroPlacement& intro,
    ISpecialEpisodes& specialEpisodes, ITaskEvents& taskEvents)
    : connections_{
          intro.IntroViewShownEvent.Connect([&] { sideButtons.RefreshActiveContainers(); }),
          specialEpisodes.CurrentEpisodeChangedToSpecial.Connect(
              [&] { sideButtons.RefreshActiveContainers(); }),
          specialEpisodes.CurrentEpisodeChangedToNonSpecial.Connect(
              [&] { sideButtons.RefreshActiveContainers(); }),
          taskEvents.TaskCompleted.Connect(
              [&](const auto&...) { sideButtons.RefreshActiveContainers(); })} {}
