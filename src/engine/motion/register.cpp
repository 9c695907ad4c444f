#include "register.h"

#include "clip_player.h"
#include "disappearance_fx.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "figure.h"
#include "particles.h"
#include "scene_object_animation.h"
#include "spring_path.h"

void RegisterMotion() {
    RegisterComponent<ClipPlayer>("ClipPlayer");
    RegisterComponent<DisappearanceFX>("DisappearanceFX");
    RegisterComponent<Figure>("Figure");
    RegisterComponent<Particles>("Particles");
    RegisterComponent<SceneObjectAnimator>("SceneObjectAnimator");
    RegisterComponent<SpringSegmentPath>("SpringSegmentPath");
    RegisterData<FigureData>("Figures/");
}
