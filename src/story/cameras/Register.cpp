#include "NoCameraAnimators.h"
#include "PicturedPlace.h"
#include "boot/di/Container.h"

void RegisterCameras(Container& c) {
    c.AddClass<PicturedPlace>("PicturedPlace").As<ILocationCamera>();
    c.AddClass<NoCameraAnimators>("NoCameraAnimators").As<ICustomizationCameraAnimatorFactory>();
}
