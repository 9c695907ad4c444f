/*
 * Remembers the global ambient light and default gravity when it's constructed, so that Reset can
 * put them back after a level has changed them.
 */
#include "ProjectSettingOverrides.h"

#include "engine/draw/cameras/ambient_light.h"
#include "engine/solids/world.h"

ProjectSettingOverrides::ProjectSettingOverrides()
    : defaultAmbientLight_(ambientLight), defaultGravity_(solids::defaultGravity) {}

void ProjectSettingOverrides::SetAmbientLight(float intensity, Colour colour) {
    // Intensity scales only the colour channels: 0.5 halves red, green and blue but keeps alpha.
    ambientLight = {colour.r * intensity, colour.g * intensity, colour.b * intensity, colour.a};
}

void ProjectSettingOverrides::SetGravity(Vector3 gravity) { solids::defaultGravity = gravity; }

void ProjectSettingOverrides::Reset() {
    ambientLight = defaultAmbientLight_;
    solids::defaultGravity = defaultGravity_;
}
