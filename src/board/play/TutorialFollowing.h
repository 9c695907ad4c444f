// Plays a board's tutorial in place of the player. Run these routines with PlayedGame::RunOnBoard.
#pragma once
#include "PlayedGame.h"

#include <functional>

namespace TutorialFollowing {
Routine WaitUntilInputIsExpected(PlayedGame& game);  // also ends if the tutorial does

// Calls tell with a line for each action: the step's id, then what was done. If a step can't be
// done, problem names it.
Routine DoAllSteps(PlayedGame& game, std::function<void(std::string_view)> tell,
                   EnumeratorResult<std::string> problem);
}  // namespace TutorialFollowing
