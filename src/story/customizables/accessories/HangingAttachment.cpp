#include "HangingAttachment.h"

#include <algorithm>
#include <cmath>

namespace {
// Metres, for a basket.
constexpr float besideBody = 0.23f;  // from the middle of the body to that of a basket next to it
constexpr float belowHandle = 0.2f;  // from the top of the handle to the middle of the basket
constexpr float furthestAside = 0.09f;  // how far the body pushes the basket at most
}  // namespace

void HangingAttachment::Members(MemberList& m) {
    CharacterAttachment::Members(m);
    m("hand", hand_);
    m("crook", crook_);
    m("thing", carried_);
    m("chest", chest_);
    m("shoulder", shoulder_);
    m("leaning", leaning_);
}

void HangingAttachment::FollowBones() {
    CharacterAttachment::FollowBones();
    if (!Parent()) return;
    const Vector3 hand = hand_->WorldPosition(), crook = crook_->WorldPosition();
    const Vector3 forearm = crook - hand;
    const float length = std::max(Length(forearm), 0.001f);
    // 1 if the forearm hangs straight down, 0 if the hand is level with the elbow.
    const float steepness = forearm.y / length;
    // How much nearer to the middle of the body the hand is than the elbow: most with a hand on the
    // hip, where the thing would hang inside the clothes.
    const auto sideways = [&](Vector3 point) {
        return std::abs(Parent()->WorldRotation().Inverse()(point - Parent()->WorldPosition()).x);
    };
    const float inwards = (sideways(crook) - sideways(hand)) / length;
    const float slid = std::clamp(std::max(0.7f - steepness, inwards - 0.2f) / 0.4f, 0.f, 1.f);
    carried_->SetWorldPosition(hand + forearm * slid);
    carried_->SetWorldRotation(Parent()->WorldRotation());
    if (leaning_) LeanOnBody();
}

// Always to the side, because hands may hold something in front of the body, such as a broom.
void HangingAttachment::LeanOnBody() {
    const Quaternion handle = leaning_->Parent()->WorldRotation();
    const auto awayFromChest = [&](const Node& node) {
        const Vector3 away = handle.Inverse()(node.WorldPosition() - chest_->WorldPosition());
        return Vector3(away.x, 0, away.z);
    };
    const float aside =
        std::clamp(besideBody - Length(awayFromChest(*carried_)), 0.f, furthestAside);
    const float degrees = std::asin(aside / belowHandle) * 57.29578f;
    const Quaternion outwards = Quaternion::Towards(awayFromChest(*shoulder_));
    leaning_->rotation = outwards * Quaternion::FromAngles({-degrees, 0, 0}) * outwards.Inverse();
}
