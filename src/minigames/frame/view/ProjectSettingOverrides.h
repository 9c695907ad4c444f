// Settings of the whole program that a minigame changes for one of its levels. Who makes one calls
// Reset in an exit handler.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/vector.h"

class ProjectSettingOverrides {
public:
    ProjectSettingOverrides();
    void SetAmbientLight(float intensity, Colour colour);  // of all that has a Light
    void SetGravity(Vector3 gravity);  // in worlds of solid things that are made from now on
    void Reset();

private:
    Colour defaultAmbientLight_;
    Vector3 defaultGravity_;
};
