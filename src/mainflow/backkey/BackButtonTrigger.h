// Written beside a button: the back key presses it while its view is on top. It may also call
// somebody by name.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/node/named_call.h"

class Button;

class BackButtonTrigger : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    Ref<Button> targetButton;  // the one beside it if none is named
    NamedCall method;
};

// Pressed when the player comes back to the game, wherever its view stands.
class ForegroundButtonTrigger : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;

    Ref<Button> targetButton;
};
