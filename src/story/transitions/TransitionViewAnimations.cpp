#include "TransitionViewAnimations.h"

#include "ITransitionController.h"

void VellumAnimatorViewAnimation::Members(MemberList& m) {
    m("in", inAnimation_);
    m("out", outAnimation_);
}

Routine VellumAnimatorViewAnimation::Play(std::string clip) {
    const Ref<ClipPlayer> player = Owner().Find<ClipPlayer>();
    if (!player) co_return;
    player->Play(clip);
    while (player && player->IsPlaying()) co_yield NextStep;
}

Routine WaitForTransitionViewAnimation::WaitForTransitions(
    const ITransitionController* transitionController) {
    co_yield NextStep;
    while (transitionController && transitionController->IsAnimatingTransition()) co_yield NextStep;
}
