/*
 * Plays the opening and closing clips of a view in step with the animation clock, and lets other
 * views wait until transitions stand still.
 */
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
    const float length = player->Length();
    // Transitions run right before or after loading, so a long frame mustn't make them jump.
    for (float played = 0; player && player->IsPlaying() && played <= length;) {
        const float step = frameClock.step, shown = AnimationContext().DeltaTime();
        // Slows the clip to the time that is to be shown: if the frame took 0.1 seconds and 0.05
        // are shown, the speed is 0.5.
        player->speed = step > 0 ? shown / step : 1;
        played += shown;
        co_yield NextStep;
    }
}

Routine WaitForTransitionViewAnimation::WaitForTransitions(
    const ITransitionController* transitionController) {
    // Lets one step pass, so that a transition begun in this step is noticed.
    co_yield NextStep;
    while (transitionController && transitionController->IsAnimatingTransition()) co_yield NextStep;
}
