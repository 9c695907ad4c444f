#include "TapSprite.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/random/random.h"
#include "foundation/time/clock.h"

#include <algorithm>

namespace {
constexpr float placeSeconds = 0.2f, placeScale = 1.3f;
// In units of the canvas and seconds.
constexpr int minJump = 400, maxJump = 600, maxSideways = 200;
constexpr float gravity = 5000, minHeight = -2000;
}  // namespace

void TapSprite::Members(MemberList& m) { m("renderer", renderer_); }

void TapSprite::Init(bool isTapToPlace) {
    isTapToPlace_ = isTapToPlace;
    triggered_ = false;
    renderer_->SetEnabled(!isTapToPlace);
    if (Outline) Outline->SetActive(true);
}

bool TapSprite::HandleInput(Vector2 screen) {
    if (triggered_) return false;
    if (!Owner().GetRectangle().Local().Contains(ScreenToNode(Owner(), screen))) return false;
    Trigger();
    return true;
}

void TapSprite::Trigger() {
    if (std::exchange(triggered_, true)) return;
    Owner().SetIndex(-1);  // in front of the others
    animationFiber_.Start(isTapToPlace_ ? PlaceAnimation() : RemoveAnimation());
    if (Outline) Outline->SetActive(false);
}

Routine TapSprite::PlaceAnimation() {
    renderer_->SetEnabled(true);
    const Vector3 end = Owner().scale, start = end * placeScale;
    co_yield FiberAnimation::Animate(placeSeconds, [this, start, end](float t) {
        Owner().scale = LerpNoClamp(start, end, std::clamp(t, 0.0f, 1.0f));
    });
}

float TapSprite::Height() const {
    const float rest = (NormalisedPos.y - 0.5f) * Owner().Parent()->GetRectangle().Size().y;
    return rest + Owner().position.y;
}

Routine TapSprite::RemoveAnimation() {
    VellumRandom random;
    const auto aside = float(random.Range(-maxSideways, maxSideways));
    Vector2 velocity{aside, float(random.Range(minJump, maxJump))};
    for (; Height() > minHeight; co_yield NextStep) {
        Owner().position += velocity * frameClock.step;
        velocity.y -= gravity * frameClock.step;
    }
}
