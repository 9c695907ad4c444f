/*
 * Links the written member names to the fields, so "down" stands for downAnimator.
 */
#include "ViewAnimator.h"

#include "foundation/records/members.h"

void ViewAnimator::Members(MemberList& m) {
    m("fadeIn", fadeIn);
    m("fadeOut", fadeOut);
}

void TouchAnimator::Members(MemberList& m) {
    m("down", downAnimator);
    m("up", upAnimator);
}
