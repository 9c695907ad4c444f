// Turns off tutorials, minigames and dreams, which would hold up the stress test, until the game is
// restarted.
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

    void Apply();  // does nothing the second time
    bool ShouldBlockTutorials() override { return cheatsActive_; }

private:
    IMinigameMainProgressionModel& minigames_;
    IVideoMatchLevels& videoMatchLevels_;
    ITutorialBlockerRegistry& tutorialBlockers_;
    bool cheatsActive_ = false;
};
