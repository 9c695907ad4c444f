// Keeps a soft shadow on the floor below a person. Belongs on a node below the model, together with
// the shadow's Sprite.
#pragma once
#include "engine/node/component.h"

class Node;

class CharacterBlobShadow : public Component {
public:
    Ref<Node> rootBone;  // the bone to follow; if empty, the model's feet

    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnEndOfFrame() override;

private:
    Ref<Node> left_, right_;  // the feet
};
