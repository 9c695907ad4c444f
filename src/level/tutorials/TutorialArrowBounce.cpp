/*
 * Moves its node along y by a curve's value times a distance, again and again.
 */
#include "TutorialArrowBounce.h"

#include "engine/node/node.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/records/members.h"

void TutorialArrowBounce::Members(MemberList& m) {
    m("bounceCurve", bounceCurve_);
    m("bounceDistance", bounceDistance_);
}

Routine TutorialArrowBounce::Bounce() {
    // Read once, before the loop, so that the offsets of successive bounces don't add up.
    const Vector3 start = Owner().position;
    while (true)
        co_yield FiberAnimation::Animate(
            bounceCurve_.Duration(), bounceCurve_, [this, start](float part) {
                Owner().position = start + Vector3(0, bounceDistance_ * part, 0);
            });
}
