#pragma once
#include "ICutsceneFactory.h"

#include <functional>
#include <optional>
#include <string>

class Commands;
class CutsceneFactory;
struct ISkipController;
struct ITransitionController;

// Loads a scene by its id or from a .json file.
Routine LoadScene(CutsceneFactory* factory, std::string idOrFile,
                  EnumeratorResult<CutsceneResult> result);

class CutsceneCommands {
public:
    CutsceneCommands(Commands& commands, CutsceneFactory& factory, ISkipController& skipController,
                     ITransitionController& transitions);

    // Called in each frame while Play runs a scene, to answer lines and choices, which wait for the
    // player.
    std::function<void()> answerOpenPrompts;

private:
    Routine Play(std::string scene, std::optional<int> skip, std::optional<int> from);

    Commands& commands_;
    CutsceneFactory& factory_;
    ISkipController& skipController_;
    ITransitionController& transitions_;
};
