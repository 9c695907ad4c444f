#include "register.h"

#include "clip_player.h"
#include "disappearance_fx.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "figure.h"
#include "movers.h"
#include "particles.h"
#include "scene_object_animation.h"
#include "skelda_colours.h"
#include "skelda_time_setter.h"
#include "spring_path.h"

void RegisterMotion() {
    RegisterComponent<BounceAnimation>("BounceAnimation");
    RegisterComponent<ClipPlayer>("ClipPlayer");
    RegisterComponent<DisappearanceFX>("DisappearanceFX");
    RegisterComponent<Figure>("Figure");
    RegisterComponent<FloatingObjectAnimator>("FloatingObjectAnimator");
    RegisterComponent<Particles>("Particles");
    RegisterComponent<RotationAnimation>("RotationAnimation");
    RegisterComponent<ScalePulsator>("ScalePulsator");
    RegisterComponent<SceneObjectAnimator>("SceneObjectAnimator");
    RegisterComponent<SkeldaColorizer>("SkeldaColorizer");
    RegisterComponent<SkeldaColorPulsator>("SkeldaColorPulsator");
    RegisterComponent<SkeldaTimeSetter>("SkeldaTimeSetter");
    RegisterComponent<SpringSegmentPath>("SpringSegmentPath");
    RegisterComponent<StepRotator>("StepRotator");
    RegisterData<FigureData>("Figures/");
}
