#include "LookAtTransform.h"

#include "engine/node/node.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <numbers>

void CameraLookAtParametersAsset::Members(MemberList& m) {
    m("strictness", strictness);
    m("offset", offset);
}

void LookAtTransform::SetLookAt(Node* target, std::optional<Vector3> customOffset,
                                LookAtStart start) {
    customOffset_ = customOffset;
    target_ = target;
    if (target) {
        const Vector3 way = VectorToTarget();
        currentViewDir_ =
            start == LookAtStart::Instantly
                ? way
                : Owner().WorldRotation()({0, 0, Length(way)});  // from where it looks now
        FaceViewDirection();
    }
    SetEnabled(target);
}

Vector3 LookAtTransform::VectorToTarget() const {
    const Vector3 offset = customOffset_ ? *customOffset_
                           : parameters_ ? parameters_->offset
                                         : Vector3();
    return target_->WorldPosition() + offset - Owner().WorldPosition();
}

// Keeps the node upright, whatever it looks at.
void LookAtTransform::FaceViewDirection() {
    constexpr float toDegrees = 180 / std::numbers::pi_v<float>;
    const Vector3 way = currentViewDir_;
    if (Length(way) == 0) return;
    const float up = atan2f(way.y, hypotf(way.x, way.z));
    Owner().SetWorldRotation(
        Quaternion::FromAngles({-up * toDegrees, atan2f(way.x, way.z) * toDegrees, 0}));
}

void LookAtTransform::OnUpdate() {
    if (!target_ || !parameters_) return;
    const float part = std::clamp(parameters_->strictness * frameClock.step, 0.0f, 1.0f);
    currentViewDir_ += (VectorToTarget() - currentViewDir_) * part;
    FaceViewDirection();
}
