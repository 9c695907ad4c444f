#include "NoCameraAnimators.h"
#include "NoLocationCamera.h"
#include "boot/di/Container.h"

void RegisterCameras(Container& c) {
    c.AddClass<NoLocationCamera>("NoLocationCamera").As<ILocationCamera>();
    c.AddClass<NoCameraAnimators>("NoCameraAnimators").As<ICustomizationCameraAnimatorFactory>();
}
