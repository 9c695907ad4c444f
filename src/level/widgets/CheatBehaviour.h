// Buttons and keys with which developers can end a level: A wins it, Q loses it.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"

class CheatBehaviour : public Component {
public:
    void Actions(ActionList& a) override {
        a("ClickedCheatComplete", [this] { ClickedCheatComplete(); });
        a("ClickedCheatFail", [this] { ClickedCheatFail(); });
    }
    void OnUpdate() override;
    void ClickedCheatComplete() { CheatCompleteClicked.Raise(); }
    void ClickedCheatFail() { CheatFailClicked.Raise(); }

    Event<> CheatCompleteClicked, CheatFailClicked;
};
