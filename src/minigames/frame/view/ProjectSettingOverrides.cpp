#include "ProjectSettingOverrides.h"

#include "engine/draw/ambient_light.h"

ProjectSettingOverrides::ProjectSettingOverrides() : defaultAmbientLight_(ambientLight) {}

void ProjectSettingOverrides::SetAmbientLight(float intensity, Colour colour) {
    ambientLight = {colour.r * intensity, colour.g * intensity, colour.b * intensity, colour.a};
}

void ProjectSettingOverrides::Reset() { ambientLight = defaultAmbientLight_; }
