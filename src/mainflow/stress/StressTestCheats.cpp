/*
 * Applies the cheats once. The flag that stops a second call is also what ShouldBlockTutorials
 * returns, so it's set before registering.
 */
#include "StressTestCheats.h"

#include "board/game/SwapTutorialSystem.h"
#include "minigames/frame/IMinigameMainProgressionModel.h"
#include "minigames/nightmares/IVideoMatchLevels.h"

void StressTestCheats::Apply() {
    if (cheatsActive_) return;
    cheatsActive_ = true;
    tutorialBlockers_.RegisterTutorialBlocker(*this);
    SwapTutorialSystem::globalEnabled = false;
    minigames_.SetMinigamesEnabled(false);
    videoMatchLevels_.GlobalEnable(false);
}
