#include "HangingAttachment.h"

#include <algorithm>
#include <cmath>

void HangingAttachment::Members(MemberList& m) {
    CharacterAttachment::Members(m);
    m("hand", hand_);
    m("crook", crook_);
    m("thing", carried_);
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
}
