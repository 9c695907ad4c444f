// A soft spot on the floor that stays below somebody. It stands below the model, with the Sprite
// that is seen.
#pragma once
#include "engine/node/component.h"

class Node;

class CharacterBlobShadow : public Component {
public:
    Ref<Node> rootBone;  // without one, the hips of the model above it

    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnEndOfFrame() override;
};
