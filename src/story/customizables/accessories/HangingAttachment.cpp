#include "HangingAttachment.h"

#include <algorithm>
#include <cmath>

namespace {
// Metres, for a basket.
constexpr float besideBody = 0.3f;      // from the middle of the body to a basket next to a skirt
constexpr float belowHandle = 0.17f;    // from the top of the handle to the middle of the basket
constexpr float furthestAside = 0.06f;  // how far the body pushes the basket at most
}  // namespace

void HangingAttachment::Members(MemberList& m) {
    CharacterAttachment::Members(m);
    m("hand", usualArm_.hand);
    m("crook", usualArm_.crook);
    m("shoulder", usualArm_.shoulder);
    m("otherHand", otherArm_.hand, "Where it hangs if \"hand\" already holds something else");
    m("otherCrook", otherArm_.crook);
    m("otherShoulder", otherArm_.shoulder);
    m("thing", carried_);
    m("chest", chest_);
    m("leaning", leaning_);
    m("aboveCrook", aboveCrook_, "How far above the crook it hangs, so that it lies on the arm");
    m("onFloor", onFloor_, "Where it stands while the person sits");
}

void HangingAttachment::FollowBones() {
    CharacterAttachment::FollowBones();
    if (!Parent()) return;
    ChooseArm();
    const Vector3 hand = CurrentArm().hand->WorldPosition(),
                  onArm = CurrentArm().crook->WorldPosition() + Vector3(0, aboveCrook_, 0);
    const Vector3 onForearm = hand + (onArm - hand) * FindPlaceOnForearm();
    carried_->SetWorldPosition(
        onFloor_ ? LerpNoClamp(onForearm, onFloor_->WorldPosition(), FindShareOfSitting())
                 : onForearm);
    carried_->SetWorldRotation(Parent()->WorldRotation());
    if (leaning_) LeanOnBody();
}

// Changes to the other arm if the hand gets something else to hold, but only while the arm hangs
// down. People who raise it take something in front of the player, who would see the thing jump. So
// it doesn't change back, either.
void HangingAttachment::ChooseArm() {
    if (person_.Get() != Parent()) {
        person_ = *Parent();
        isOnOtherArm_ = wasTaken_ = false;
    }
    if (isOnOtherArm_ || !otherArm_.hand) return;
    const bool isTaken = IsTaken(usualArm_);
    isOnOtherArm_ = isTaken && !wasTaken_ && !IsTaken(otherArm_) && FindPlaceOnForearm() == 0;
    wasTaken_ = isTaken;
}

// The node above the hand has the name of its bone.
bool HangingAttachment::IsTaken(const Arm& arm) const {
    return std::ranges::any_of(Parent()->Children(), [&](Node* thing) {
        return thing != &Owner() && thing->Find<CharacterAttachment>() &&
               !thing->FindNodes(arm.hand->Parent()->name).empty();
    });
}

float HangingAttachment::FindPlaceOnForearm() const {
    const Vector3 hand = CurrentArm().hand->WorldPosition(),
                  crook = CurrentArm().crook->WorldPosition();
    const float length = std::max(Length(crook - hand), 0.001f);
    // 1 if the forearm hangs straight down, 0 if the hand is level with the elbow.
    const float steepness = (crook.y - hand.y) / length;
    // How much nearer to the middle of the body the hand is than the elbow: most with a hand on the
    // hip, where the thing would hang inside the clothes.
    const auto sideways = [&](Vector3 point) {
        return std::abs(Parent()->WorldRotation().Inverse()(point - Parent()->WorldPosition()).x);
    };
    const float inwards = (sideways(crook) - sideways(hand)) / length;
    return std::clamp(std::max(0.7f - steepness, inwards - 0.2f) / 0.4f, 0.f, 1.f);
}

// The body of people who sit is behind their feet, which stay where the person was placed.
float HangingAttachment::FindShareOfSitting() const {
    const Vector3 body = chest_->WorldPosition() - Parent()->WorldPosition();
    const float behind = -Parent()->WorldRotation().Inverse()(body).z;
    return std::clamp((behind - 0.08f) / 0.12f, 0.f, 1.f);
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
    const Quaternion outwards = Quaternion::Towards(awayFromChest(*CurrentArm().shoulder));
    leaning_->rotation = outwards * Quaternion::FromAngles({-degrees, 0, 0}) * outwards.Inverse();
}
