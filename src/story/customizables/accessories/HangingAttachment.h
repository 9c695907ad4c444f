// A basket or a bag that hangs from a forearm: from the hand, or in the crook of the arm if the hand
// is raised or on the hip.
#pragma once
#include "story/characters/model/CharacterAttachment.h"

class HangingAttachment final : public CharacterAttachment {
public:
    void Members(MemberList& m) override;

private:
    void FollowBones() override;

    Ref<Node> hand_, crook_;  // where it hangs, below nodes that follow the bones
    Ref<Node> carried_;
};
