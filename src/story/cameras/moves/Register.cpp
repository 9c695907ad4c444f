/*
 * Puts the camera system and the camera commands into the container, and registers component and
 * data types for camera moves.
 */
#include "CameraCommands.h"
#include "CameraPoint.h"
#include "CamerasSystem.h"
#include "CustomizableSelectionAnimator.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterCameras(Container& c) {
    // The types after the first are the parameters of the constructor, in the same order.
    c.Add<CamerasSystem, ILocationCamera, ICameraFactoryRegistry, ICustomizableVisualizerRegistry>(
        "CamerasSystemBuilder");
    // Gives out a member of the system added above, found by the same name, so it lives no longer
    // than that system.
    c.Provides("CamerasSystemBuilder", &CamerasSystem::cameraLocationRegistry)
        .As<ICameraLocationRegistry>();
    c.Provides("CamerasSystemBuilder", &CamerasSystem::customizationCameraPointProviderRegistry)
        .As<ICustomizationCameraPointProviderRegistry>();
    c.Provides("CamerasSystemBuilder", &CamerasSystem::customizationCameraAnimatorFactory)
        .As<ICustomizationCameraAnimatorFactory>();
    c.AddClass<CameraCommands, Commands, ILocationCamera, ICustomizationCameraAnimatorFactory,
               ICustomizableVisualizerRegistry>("CameraCommands");
}

void RegisterCameraMoveClasses() {
    RegisterComponent<CameraLocation>("CameraLocation");
    RegisterComponent<CameraPoint>("CameraPoint");
    RegisterComponent<CameraPointProxy>("CameraPointProxy");
    RegisterComponent<CustomizationCameraRectangle>("CustomizationCameraRectangle");
    RegisterComponent<DefaultCameraPoint>("DefaultCameraPoint");
    // Setting() looks the data up by the same type and path.
    RegisterData<CameraLookAtParametersAsset>(CameraLookAtParametersAsset::path);
    RegisterData<HandHeldJitterSetup>(HandHeldJitterSetup::path);
}
