#include "TransitionViewAnimations.h"

#include "ITransitionController.h"
#include "engine/motion/animation_logic.h"
#include "foundation/time/clock.h"

void VellumAnimatorViewAnimation::Members(MemberList& m) {
    m("in", inAnimation_);
    m("out", outAnimation_);
}

Routine VellumAnimatorViewAnimation::Play(std::string clip) {
    const Ref<ClipPlayer> player = Owner().Find<ClipPlayer>();
    if (!player) co_return;
    player->Play(clip);
    // Curtains come right before or after something is loaded: a long frame doesn't make them jump.
    while (player && player->IsPlaying()) {
        const float step = frameClock.step;
        player->speed = step > 0 ? AnimationContext().DeltaTime() / step : 1;
        co_yield NextStep;
    }
}

Routine WaitForTransitionViewAnimation::WaitForTransitions(
    const ITransitionController* transitionController) {
    co_yield NextStep;
    while (transitionController && transitionController->IsAnimatingTransition()) co_yield NextStep;
}
