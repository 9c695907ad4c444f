// A basket or a bag that hangs from a forearm: from the hand, or in the crook of the arm if the
// hand is raised or on the hip.
#pragma once
#include "story/characters/model/CharacterAttachment.h"

class HangingAttachment final : public CharacterAttachment {
public:
    void Members(MemberList& m) override;

private:
    struct Arm {
        Ref<Node> hand, crook;  // where the thing hangs, below nodes that follow the bones
        Ref<Node> shoulder;     // follows the bone; only needed for leaning
    };

    void FollowBones() override;
    void ChooseArm();
    const Arm& CurrentArm() const { return isOnOtherArm_ ? otherArm_ : usualArm_; }
    bool IsTaken(const Arm& arm) const;
    // From 0, in the hand, to 1, in the crook of the arm.
    float FindPlaceOnForearm() const;
    // From 0, standing, to 1, sitting.
    float FindShareOfSitting() const;
    void LeanOnBody();

    Arm usualArm_, otherArm_;  // the second one may be empty
    float aboveCrook_ = 0;     // metres
    Ref<Node> carried_;
    Ref<Node> leaning_;  // below the thing; leans it on the body. May be null
    Ref<Node> chest_;    // follows the bone; only needed for leaning and sitting
    Ref<Node> onFloor_;  // below this node, so it stays next to the feet. May be null
    Ref<Node> person_;   // the one for whom the arm was chosen
    bool isOnOtherArm_ = false, wasTaken_ = false;
};
