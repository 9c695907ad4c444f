/*
 * Fades a sprite in and out through its alpha. Both switches flip isDark_ and start a routine on
 * the same fiber, and the sprite's node is deactivated again at the end of a fade to 0.
 */
#include "VisualBoardDarkening.h"

#include "engine/node/node.h"
#include "foundation/fibers/fiber_animation.h"

void VisualBoardDarkening::Members(MemberList& m) {
    m("darknessSprite", darknessSprite_);
    m("fadeDuration", fadeDuration_);
    m("darknessAmount", darknessAmount_);
}

void VisualBoardDarkening::Initialize(GameBoard&, VisualBoard&) {
    darknessSprite_->tint.a = 0;
    darknessSprite_->Owner().SetActive(false);
}

void VisualBoardDarkening::EnableDarkness() {
    // A repeated call ends here, so it doesn't restart a running fade.
    if (std::exchange(isDark_, true)) return;
    fadeFiber_.Start(FadeTo(darknessAmount_));
}

void VisualBoardDarkening::DisableDarkness() {
    if (!std::exchange(isDark_, false)) return;
    fadeFiber_.Start(FadeTo(0));
}

Routine VisualBoardDarkening::FadeTo(float alpha) {
    if (alpha > 0) darknessSprite_->Owner().SetActive(true);
    // Starting from the current alpha avoids a jump if a fade is reversed halfway: from 0.35 to 0,
    // part 0.5 gives 0.175.
    const float from = darknessSprite_->tint.a;
    co_yield FiberAnimation::Animate(fadeDuration_, [this, from, alpha](float part) {
        darknessSprite_->tint.a = from + (alpha - from) * part;
    });
    if (alpha <= 0) darknessSprite_->Owner().SetActive(false);
}

void VisualBoardDarkening::PlaceInFront(Node& node) const {
    Vector3 place = node.WorldPosition();
    place.z = darknessSprite_->Owner().WorldPosition().z - 9;
    node.SetWorldPosition(place);
}
