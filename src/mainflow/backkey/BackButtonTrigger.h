// Put this next to a button: the back key presses it while its view is on top. To press another
// button or to call a method instead, set targetButton, method, or both.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/node/named_call.h"

class Button;

class BackButtonTrigger : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    Ref<Button> targetButton;
    NamedCall method;
    // If true, no other trigger of the view answers while this one is active. For bubbles in front
    // of the view.
    bool isInFront = false;
};

// Presses its target when the player returns to the game, even if its view isn't on top.
class ForegroundButtonTrigger : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    Ref<Button> targetButton;
};
