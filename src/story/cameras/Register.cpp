/*
 * Registers two component classes, each under a text equal to its class name.
 */
#include "CameraTools.h"
#include "engine/node/component_classes.h"

void RegisterCameraClasses() {
    RegisterComponent<LocationCameraDefaults>("LocationCameraDefaults");
    RegisterComponent<SecondaryCameraDebug>("SecondaryCameraDebug");
}
