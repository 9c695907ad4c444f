/*
 * Makes the concrete components of view elements known under fixed names. The shared bases, such
 * as PivotAnimation, are left out because they are abstract. A new concrete class needs its own
 * line here, and renaming a class doesn't change its string.
 */
#include "ElementAnimations.h"
#include "ElementsAnimator.h"
#include "engine/node/component_classes.h"

void RegisterElementAnimationClasses() {
    RegisterComponent<AlphaAnimator>("AlphaAnimator");
    RegisterComponent<CanvasGroupAlphaAnimator>("CanvasGroupAlphaAnimator");
    RegisterComponent<CurvedPositionAnimation>("CurvedPositionAnimation");
    RegisterComponent<CurvedPositionWithScaleAnimation>("CurvedPositionWithScaleAnimation");
    RegisterComponent<ElementsAnimator>("ElementsAnimator");
    RegisterComponent<ElementsPivot>("ElementsPivot");
    RegisterComponent<PreGameBoosterAnimation>("PreGameBoosterAnimation");
    RegisterComponent<SimplePositionAnimation>("SimplePositionAnimation");
    RegisterComponent<SimpleScaleAnimation>("SimpleScaleAnimation");
    RegisterComponent<SkeldaElementAnimation>("SkeldaElementAnimation");
}
