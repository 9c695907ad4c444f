/*
 * Builds the location camera's helpers from settings, then registers the default point provider
 * and the camera factory and switches the camera off.
 */
#include "CamerasSystem.h"

#include "CustomizableSelectionAnimator.h"
#include "engine/node/templates.h"
#include "story/cameras/ILocationCamera.h"

// Uses the built-in values if the content has no such file.
template <class T> static const T& Setting() {
    // Static, so the returned reference stays valid for the handlers that keep it.
    static const T builtIn;
    const T* const written = Templates::Current().FindData<T>(T::path);
    return written ? *written : builtIn;
}

CamerasSystem::CamerasSystem(ILocationCamera& locationCamera,
                             ICameraFactoryRegistry& cameraFactoryRegistry,
                             ICustomizableVisualizerRegistry& visualizerRegistry)
    : jitter_(Setting<HandHeldJitterSetup>()),
      lookAt_(Setting<CameraLookAtParametersAsset>()),
      customizationCameraAnimatorFactory(locationCamera, visualizerRegistry,
                                         customizationCameraPointProviderRegistry, rectangles_,
                                         shiftCalculator_) {
    // Goes in first, so providers registered later are asked only when there is no point on the
    // visualizer's node or below.
    customizationCameraPointProviderRegistry.Register(defaultProvider_);
    cameraFactoryRegistry.Register(cameraFactory_);
    locationCamera.SetActive(false);  // this also builds its rig
}
