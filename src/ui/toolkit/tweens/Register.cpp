#include "AnimateUISizeOnEnable.h"
#include "FadeOuts.h"
#include "Tweens.h"
#include "engine/node/component_classes.h"
#include "ui/toolkit/AutoDestroyWithDurationSetter.h"

void RegisterToolkitTweenClasses() {
    RegisterComponent<AnimateUISizeOnEnable>("AnimateUISizeOnEnable");
    RegisterComponent<AnimateLabelFadeOut>("AnimateLabelFadeOut");
    RegisterComponent<AnimateSpriteFadeOut>("AnimateSpriteFadeOut");
    RegisterComponent<TweenRotation>("TweenRotation");
    RegisterComponent<TweenAlpha>("TweenAlpha");
    RegisterComponent<PlayAnimationsSequentially>("PlayAnimationsSequentially");
    RegisterComponent<ActiveObjectOnEnable>("ActiveObjectOnEnable");
    RegisterComponent<AutoDestroy>("AutoDestroy");
    RegisterComponent<AutoDestroyWithDurationSetter>("AutoDestroyWithDurationSetter");
}
