// Shows the scenes of the current and the second place, hides all others, and sets what the cameras
// see.
#pragma once
#include "foundation/events/event.h"

#include <string>

// Reacts to switches and finished loads by making scene nodes active or inactive. The start of a
// switch updates the remembered places, and each scene that finishes loading later is compared
// with them. If both places use that scene, the second camera gets it.
class Node;
struct ILocationCamera;
struct ILocationSceneEvents;
struct ILocationSwitcherEvents;
struct ISceneLoaderEvents;
struct ISecondaryLocationCamera;
struct Location;
struct LocationSwitcherEventData;

class LocationSwitcherSceneEnabler {
public:
    LocationSwitcherSceneEnabler(ILocationSwitcherEvents& switcherEvents,
                                 ISceneLoaderEvents& loaderEvents,
                                 ILocationSceneEvents& sceneEvents, ILocationCamera& primaryCamera,
                                 ISecondaryLocationCamera& secondaryCamera);

private:
    enum class For { PrimaryCamera, SecondaryCamera };
    void OnSwitchStarted(const LocationSwitcherEventData& eventData);
    void OnLoadingFinished(const std::string& sceneGuid, Node& scene);
    void Show(Node& scene, For camera);

    ILocationSceneEvents& sceneEvents_;
    ILocationCamera& primaryCamera_;
    ISecondaryLocationCamera& secondaryCamera_;
    // Set when a switch starts, so loads that finish later are matched with the newest places.
    const Location *current_ = nullptr, *secondary_ = nullptr;
    // Members are destroyed in reverse order, so the connections go first, while everything their
    // handlers use still exists.
    const Connection switchStarted_, loadingFinished_;
};
