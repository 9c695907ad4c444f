#include "HangingAttachment.h"

#include <algorithm>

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
    // 1 if the forearm hangs straight down, 0 if the hand is level with the elbow.
    const float steepness = forearm.y / std::max(Length(forearm), 0.001f);
    const float slid = std::clamp((0.7f - steepness) / 0.4f, 0.f, 1.f);
    carried_->SetWorldPosition(hand + forearm * slid);
    carried_->SetWorldRotation(Parent()->WorldRotation());
}
