/*
 * Keeps a single pause flag and tells listeners whenever it's set, with a console command that
 * sets the same flag.
 */
#pragma once
#include "IPauseController.h"
#include "foundation/console/commands.h"

class PauseController : public IPauseController {
public:
    bool IsPaused() const override { return paused_; }
    void SetPaused(bool pause) override {
        /* Set before the event is raised, so a listener that calls IsPaused already gets the new
           value. */
        paused_ = pause;
        PauseStateChanged.Raise(pause);
    }

private:
    bool paused_ = false;
};

struct PauseConsoleCommands {
    PauseConsoleCommands(Commands& commands, IPauseController& pauseController) {
        commands.Add("PauseController.Pause", "Pauses the place of the story, or lets it go on",
                     {{"pause"}},
                     [&pauseController](bool pause) { pauseController.SetPaused(pause); });
    }
};
