// Written beside a button: the back key presses it while its view is on top. Or it names another
// button, somebody to call, or both.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/node/named_call.h"

class Button;

class BackButtonTrigger : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    Ref<Button> targetButton;
    NamedCall method;
};

// Pressed when the player comes back to the game, wherever its view stands.
class ForegroundButtonTrigger : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    Ref<Button> targetButton;
};
