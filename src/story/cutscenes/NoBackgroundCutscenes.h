// Stands in until places have scenes of their own.
#pragma once
#include "IBackgroundCutsceneController.h"

struct NoBackgroundCutscenes : IBackgroundCutsceneController {
    Routine Stop() override { co_return; }
    Routine StartCutsceneFromId(std::string) override { co_return; }
};
