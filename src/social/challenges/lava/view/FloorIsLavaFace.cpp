#include "FloorIsLavaFace.h"

#include "engine/canvas/groups.h"
#include "engine/motion/particles.h"
#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/flights/TransformMoveUtility.h"
#include "ui/views/effects/UIFadeUtility.h"

void FloorIsLavaFace::Members(MemberList& m) {
    m("picture", picture_, "Squeezed before and after each jump");
    m("group", group_);
    m("splash", splash_);
    m("hops", jumpSound_, "Sound of a jump");
    m("plops", splashSound_);
    m("jumpHeight", jumpHeight_);
    m("scaleAnimationDuration", scaleAnimationDuration_);
    m("bounceScale", bounceScale_);
    m("scaleAnimationCurve", scaleAnimationCurve_);
}

void FloorIsLavaFace::PlaceAt(Vector3 place, float size) const {
    Owner().position = place;
    Owner().scale = {size, size, 1};
    picture_->scale = {1, 1, 1};
    group_->alpha = 1;
}

Routine FloorIsLavaFace::Bounce() const {
    return FiberAnimation::ScaleTransform(picture_, {1, 1, 1}, bounceScale_, scaleAnimationCurve_,
                                          scaleAnimationDuration_);
}

// Moves in an arc: at a constant speed sideways, and slower towards the top.
Routine FloorIsLavaFace::Move(Vector3 to) const {
    QuadraticBezier way;
    way.startPoint = Owner().position;
    way.endPoint = to;
    way.intermediatePoint = (way.startPoint + to) / 2;
    way.intermediatePoint.y = std::max(way.startPoint.y, to.y) + jumpHeight_;
    return FiberAnimation::Animate(jumpSeconds, [node = Ref<Node>(Owner()), way](float part) {
        if (node) node->position = TransformMoveUtility::QuadraticBezierInterpolation(part, way);
    });
}

Routine FloorIsLavaFace::Fly(Self self, Vector3 to) {
    co_yield self->Bounce();
    if (!self) co_return;
    self->jumpSound_.Run(self->Owner());
    co_yield self->Move(to);
    if (self) co_yield self->Bounce();
}

Routine FloorIsLavaFace::FlyAndSink(Self self, Vector3 to) {
    constexpr float secondsUntilGone = 0.8f;
    co_yield self->Bounce();
    if (!self) co_return;
    co_yield self->Move(to);
    if (!self) co_return;
    self->splashSound_.Run(self->Owner());
    self->splash_->Play();
    const Vector3 deeper = to - Vector3(0, 70);
    co_yield FiberHelper::RunParallel(
        {self->Bounce(),
         FiberAnimation::MoveLocalTransform(self->Owner(), to, deeper, {}, secondsUntilGone),
         UIFadeUtility::FadeCanvasGroup(self->group_, 1, 0, secondsUntilGone)});
}
