#pragma once
#include "foundation/fibers/routine.h"

#include <optional>
#include <string>

class Commands;
class CutsceneFactory;
struct ISkipController;

class CutsceneCommands {
public:
    CutsceneCommands(Commands& commands, CutsceneFactory& factory, ISkipController& skipController);

private:
    Routine Play(std::string scene, std::optional<int> skip, std::optional<int> from);

    Commands& commands_;
    CutsceneFactory& factory_;
    ISkipController& skipController_;
};
