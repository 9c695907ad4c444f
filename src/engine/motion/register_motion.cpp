#include "register_motion.h"

#include "clip_player.h"
#include "engine/node/component_classes.h"
#include "particles.h"
#include "scene_object_animation.h"

void RegisterMotion() {
    RegisterComponent<ClipPlayer>("ClipPlayer");
    RegisterComponent<Particles>("Particles");
    RegisterComponent<SceneObjectAnimator>("SceneObjectAnimator");
}
