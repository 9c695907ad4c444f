// A button for developers. Hidden unless cheats are on when its view is created.
#pragma once
#include "engine/node/node.h"
#include "minigames/frame/MinigamesConsoleCommands.h"

class CheatButton final : public Component {
public:
    void OnCreated() override { Owner().SetActive(MinigamesCheats::Enabled); }
};
