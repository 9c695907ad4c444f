// Switches off what would hold a tester up. That stays off until the game begins anew.
#pragma once
#include "ui/views/tutorials/ITutorials.h"

struct IMinigameMainProgressionModel;
struct IVideoMatchLevels;

class StressTestCheats : public ITutorialBlocker {
public:
    StressTestCheats(IMinigameMainProgressionModel& minigames, IVideoMatchLevels& videoMatchLevels,
                     ITutorialBlockerRegistry& tutorialBlockers)
        : minigames_(minigames),
          videoMatchLevels_(videoMatchLevels),
          tutorialBlockers_(tutorialBlockers) {}

    void Apply();  // once
    bool ShouldBlockTutorials() override { return cheatsActive_; }

private:
    IMinigameMainProgressionModel& minigames_;
    IVideoMatchLevels& videoMatchLevels_;
    ITutorialBlockerRegistry& tutorialBlockers_;
    bool cheatsActive_ = false;
};
