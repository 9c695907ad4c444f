// Settings of the whole program that a minigame changes for one of its levels. Who makes one calls
// Reset in an exit handler.
#pragma once
#include "foundation/values/colour.h"

class ProjectSettingOverrides {
public:
    ProjectSettingOverrides();
    void SetAmbientLight(float intensity, Colour colour);  // of all that has a Light
    void Reset();

private:
    const Colour defaultAmbientLight_;
};
