/*
 * Guards and runs the animation of one part. Requests start a routine in the element's own fiber,
 * which moves on only when OnUpdate steps it, while the instant methods set the end state
 * directly.
 */
#include "ElementsAnimator.h"

void ElementsAnimator::Members(MemberList& m) {
    m("elementId", elementId_);
    m("elementAnimation", elementAnimation_);
}

void ElementsAnimator::OnUpdate() {
    if (!fiber_.IsTerminated()) fiber_.Step();
}

void ElementsAnimator::AnimateIn() { Animate(State::In); }
void ElementsAnimator::AnimateOut() { Animate(State::Out); }

void ElementsAnimator::Animate(State side) {
    if (state_ != side && fiber_.IsTerminated()) fiber_.Start(Run(*this, side));
}

Routine ElementsAnimator::Run(Ref<ElementsAnimator> element, State side) {
    if (!element) co_return;
    // Set before the animation runs, so a repeated request for the same side is ignored even after
    // it has ended.
    element->state_ = side;
    BaseElementAnimation& animation = *element->elementAnimation_;
    co_yield side == State::In ? animation.AnimateIn() : animation.AnimateOut();
}

void ElementsAnimator::InstantIn() {
    state_ = State::In;
    elementAnimation_->SetInstantIn();
}

void ElementsAnimator::InstantOut() {
    state_ = State::Out;
    elementAnimation_->SetInstantOut();
}

void ElementsPivot::Members(MemberList& m) {
    m("elementId", elementId_);
    m("pivot", pivot_);
}
