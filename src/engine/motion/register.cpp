#include "register.h"

#include "clip_player.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "figure.h"
#include "particles.h"
#include "scene_object_animation.h"

void RegisterMotion() {
    RegisterComponent<ClipPlayer>("ClipPlayer");
    RegisterComponent<Figure>("Figure");
    RegisterComponent<Particles>("Particles");
    RegisterComponent<SceneObjectAnimator>("SceneObjectAnimator");
    RegisterData<FigureData>("Figures/");
}
