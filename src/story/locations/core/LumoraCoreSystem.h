// The places of the story and their cameras. Objects that are created first are also notified of
// events first.
#pragma once
#include "LocationSwitcher.h"
#include "LocationSwitcherSceneEnabler.h"
#include "SceneLoader.h"
#include "SpatialPoints.h"
#include "story/cameras/CameraRegistries.h"
#include "story/cameras/LocationCamera.h"
#include "story/cameras/SecondaryLocationCamera.h"
#include "story/cameras/moves/CameraPoint.h"

// Owns the objects that deal with places, so that they are created and destroyed together, and
// connects them by reference. The switcher raises the switch events and hands the loader events to
// the loaders; the scene enabler listens to both and sets up the two cameras. Members are created
// in the order of their declaration, whatever the order of the initialiser list, so an object must
// stand below those that its constructor uses.
struct LumoraCoreSystem {
    LumoraCoreSystem(IViewStack& viewStack, ISceneLoaderFactory& sceneLoaderFactory,
                     IBundledShaderMaterialPatcher& patcher)
        : sceneLoaderCache(sceneLoaderFactory),
          locationSwitcher(sceneLoaderCache, switcherEvents, loaderEvents, patcher),
          spatialPointProjectionAreaHandler(locationCamera, spatialPointController, viewStack) {
        cameraEventsRegistry.RegisterCamera(locationCamera);
        cameraEventsRegistry.RegisterCamera(secondaryLocationCamera);
    }

    CameraEventsRegistry cameraEventsRegistry;
    CameraFactoryRegistry cameraFactoryRegistry;
    LocationCamera locationCamera{cameraFactoryRegistry};
    SecondaryLocationCamera secondaryLocationCamera{locationCamera, cameraFactoryRegistry};
    ILocationSwitcherEvents switcherEvents;
    ISceneLoaderEvents loaderEvents;
    SceneLoaderCache sceneLoaderCache;
    LocationSwitcher locationSwitcher;
    ILocationSceneEvents locationSceneEvents;
    // Has to stay below both event objects, because its constructor connects to them at once.
    LocationSwitcherSceneEnabler sceneEnabler{switcherEvents, loaderEvents, locationSceneEvents,
                                              locationCamera, secondaryLocationCamera};
    DefaultCameraPointHandler defaultCameraPointHandler;
    SpatialPointController spatialPointController;
    SpatialPointProjectionAreaHandler spatialPointProjectionAreaHandler;
};
