#include "FlyingLifeIcon.h"

#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

void FlyingLifeIcon::Members(MemberList& m) {
    m("rotationAngle", rotationAngle_);
    m("trailEffect", trail_);
    m("impactEffect", impact_);
    m("startTangent", startTangent_);
    m("endTangent", endTangent_);
    m("flyDuration", flyDuration_);
    m("endDelay", endDelay_);
    m("movementCurve", movement_);
    m("scaleCurve", scale_);
    m("customText", customText_);
}

float FlyingLifeIcon::Inter(float mu, float a, float b, float tangent0, float tangent1) {
    const float left = 1 - mu;
    return left * left * left * a + 3 * left * left * mu * tangent0 +
           3 * left * mu * mu * tangent1 + mu * mu * mu * b;
}

void FlyingLifeIcon::ApplyProgress(float progress, Vector2 start, Vector2 end, float zPos) const {
    const float way = movement_(progress);
    const Vector2 first = start + startTangent_, second = end + endTangent_;
    Node& node = Owner();
    node.SetWorldPosition({Inter(way, start.x, end.x, first.x, second.x),
                           Inter(way, start.y, end.y, first.y, second.y), zPos});
    const float size = scale_(progress);
    node.scale = {size, size, size};
    node.rotation = Quaternion::FromAngles({0, 0, rotationAngle_ * progress});
}

Routine FlyingLifeIcon::Animate(Vector2 startPos, Vector2 endPos, float delay, float zPos,
                                std::function<void()> started, std::function<void()> onExit) const {
    return Fly(*this, startPos, endPos, delay, zPos, std::move(started), std::move(onExit));
}

// If the icon is destroyed on its way, the rest of the flight passes without it.
Routine FlyingLifeIcon::Fly(Ref<const FlyingLifeIcon> icon, Vector2 start, Vector2 end, float delay,
                            float zPos, std::function<void()> started,
                            std::function<void()> onExit) {
    if (onExit) co_yield OnExit(std::move(onExit));
    icon->Owner().SetActive(false);
    if (delay > 0) co_yield FiberHelper::Wait(delay);
    if (!icon) co_return;
    if (started) started();
    icon->ApplyProgress(0, start, end, zPos);
    icon->Owner().SetActive(true);
    if (icon->trail_) {
        icon->trail_->space = icon->Owner().Parent();
        icon->trail_->Play();
    }
    co_yield FiberAnimation::Animate(icon->flyDuration_, [=](float progress) {
        if (icon) icon->ApplyProgress(progress, start, end, zPos);
    });
    if (!icon) co_return;
    if (icon->trail_) icon->trail_->Stop();
    if (icon->impact_) icon->impact_->Play();
    if (icon->endDelay_ > 0) co_yield FiberHelper::Wait(icon->endDelay_);
}

// ---------------------------------------------------------------- sample
void FlyingLifeSample::Members(MemberList& m) {
    m("icon", icon_);
    m("from", from_);
    m("to", to_);
}

Routine FlyingLifeSample::Fly() {
    icon_->SetCustomText("+1");
    for (;;) {
        co_yield FiberHelper::Wait(0.5f);  // a new view is still moving to its place
        const Vector3 from = from_->WorldPosition(), to = to_->WorldPosition();
        co_yield icon_->Animate(Vector2(from), Vector2(to), 0, from.z, {}, {});
    }
}
