#pragma once
#include "ICutsceneFactory.h"

#include <functional>
#include <optional>
#include <string>

class Commands;
class CutsceneFactory;
struct ISkipController;
struct ITransitionController;

// By its id, or out of a file.
Routine LoadScene(CutsceneFactory* factory, std::string idOrFile,
                  EnumeratorResult<CutsceneResult> result);

class CutsceneCommands {
public:
    CutsceneCommands(Commands& commands, CutsceneFactory& factory, ISkipController& skipController,
                     ITransitionController& transitions);

    // Lines and choices wait for the player. Called in each frame of a scene that is played.
    std::function<void()> answerWhatAsks;

private:
    Routine Play(std::string scene, std::optional<int> skip, std::optional<int> from);

    Commands& commands_;
    CutsceneFactory& factory_;
    ISkipController& skipController_;
    ITransitionController& transitions_;
};
