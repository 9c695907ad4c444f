#include "register.h"

#include "blob_shadow.h"
#include "engine/node/component_classes.h"
#include "model.h"
#include "paint.h"
#include "skeleton_animator.h"

void RegisterModels() {
    AddPaintShaders();
    RegisterComponent<CharacterBlobShadow>("CharacterBlobShadow");
    RegisterComponent<Model>("Model");
    RegisterComponent<ModelPart>("ModelPart");
    RegisterComponent<SkeletonAnimator>("SkeletonAnimator");
}
