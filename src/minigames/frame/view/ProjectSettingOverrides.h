// Changes settings of the whole program for a level of a minigame. Call Reset() in an exit handler.
// An attempt mustn't own this, because MinigameLevelFlow creates the next attempt before it
// destroys the last one: the changed settings would then be taken for the default ones.
#pragma once
#include "foundation/values/colour.h"
#include "foundation/values/vector.h"

class ProjectSettingOverrides {
public:
    ProjectSettingOverrides();
    void SetAmbientLight(float intensity, Colour colour);  // for everything that a Light shines on
    void SetGravity(Vector3 gravity);                      // for worlds created from now on
    void Reset();

private:
    Colour defaultAmbientLight_;
    Vector3 defaultGravity_;
};
