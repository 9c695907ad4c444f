#include "LocationSwitcherSceneEnabler.h"

#include "story/cameras/ILocationCamera.h"
#include "story/cameras/ISecondaryLocationCamera.h"
#include "story/locations/ILocationSwitcherEvents.h"
#include "story/locations/ISceneLoader.h"
#include "story/locations/Location.h"

LocationSwitcherSceneEnabler::LocationSwitcherSceneEnabler(
    ILocationSwitcherEvents& switcherEvents, ISceneLoaderEvents& loaderEvents,
    ILocationSceneEvents& sceneEvents, ILocationCamera& primaryCamera,
    ISecondaryLocationCamera& secondaryCamera)
    : sceneEvents_(sceneEvents),
      primaryCamera_(primaryCamera),
      secondaryCamera_(secondaryCamera),
      switchStarted_(switcherEvents.SwitchStarted.Connect(
          [this](const LocationSwitcherEventData& eventData) { OnSwitchStarted(eventData); })),
      loadingFinished_(
          loaderEvents.LoadingFinished.Connect([this](const std::string& sceneGuid, Node& scene) {
              OnLoadingFinished(sceneGuid, scene);
          })) {}

void LocationSwitcherSceneEnabler::OnSwitchStarted(const LocationSwitcherEventData& eventData) {
    (eventData.IsSecondaryLocation ? secondary_ : current_) = eventData.New;
    // Doesn't hide the old place if the second camera still shows it, as part of a transition to
    // the next one.
    Node* const left = eventData.VellumSceneDisabled.Get();
    const bool isStillSeen =
        !eventData.IsSecondaryLocation && secondary_ && secondaryCamera_.ExclusiveScene() == left;
    if (left && !isStillSeen) left->SetActive(false);
    if (eventData.VellumSceneEnabled)
        Show(*eventData.VellumSceneEnabled,
             eventData.IsSecondaryLocation ? For::SecondaryCamera : For::PrimaryCamera);
}

// All scenes of an episode are loaded together, so hide those that aren't needed yet.
void LocationSwitcherSceneEnabler::OnLoadingFinished(const std::string& sceneGuid, Node& scene) {
    const auto isOf = [&sceneGuid](const Location* location) {
        return location && location->scene.guid == sceneGuid;
    };
    if (isOf(secondary_))
        Show(scene, For::SecondaryCamera);
    else if (isOf(current_))
        Show(scene, For::PrimaryCamera);
    else
        scene.SetActive(false);
}

// Each camera sees only its own place. People have layers of their own, see RenderLayers.h.
void LocationSwitcherSceneEnabler::Show(Node& scene, For camera) {
    scene.SetActive(true);
    if (camera == For::SecondaryCamera) {
        secondaryCamera_.SetExclusiveScene(&scene);
        return;
    }
    sceneEvents_.SceneChanged.Raise(scene);
    primaryCamera_.SetExclusiveScene(&scene);
}
