#include "CameraPoint.h"
#include "CameraRegistries.h"
#include "CameraTools.h"
#include "LocationCamera.h"
#include "NoCameraAnimators.h"
#include "PicturedPlace.h"
#include "SecondaryLocationCamera.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterCameras(Container& c) {
    c.AddClass<CameraFactoryRegistry>("CameraFactoryRegistry").As<ICameraFactoryRegistry>();
    c.AddClass<LocationCamera, ICameraFactoryRegistry>("LocationCamera").As<ILocationCamera>();
    c.AddClass<PicturedPlace, ILocationCamera>("PicturedPlace");
    c.AddClass<NoCameraAnimators>("NoCameraAnimators").As<ICustomizationCameraAnimatorFactory>();
}

void RegisterCameraClasses() {
    RegisterComponent<CameraPoint>("CameraPoint");
    RegisterComponent<CameraPointProxy>("CameraPointProxy");
    RegisterComponent<DefaultCameraPoint>("DefaultCameraPoint");
    RegisterComponent<LocationCameraDefaults>("LocationCameraDefaults");
    RegisterComponent<SecondaryCameraDebug>("SecondaryCameraDebug");
}
