// A basket or a bag that hangs from a forearm: from the hand, or in the crook of the arm if the
// hand is raised or on the hip.
#pragma once
#include "story/characters/model/CharacterAttachment.h"

class HangingAttachment final : public CharacterAttachment {
public:
    void Members(MemberList& m) override;

private:
    void FollowBones() override;
    void LeanOnBody();

    Ref<Node> hand_, crook_;  // where it hangs, below nodes that follow the bones
    Ref<Node> carried_;
    Ref<Node> leaning_;           // below the thing; leans it on the body. May be null
    Ref<Node> chest_, shoulder_;  // follow the bones; only needed for leaning
};
