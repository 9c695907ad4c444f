// Does what the tutorial of a board asks for, in place of a player. PlayedGame::Lead runs both.
#pragma once
#include "PlayedGame.h"

#include <functional>

namespace TutorialFollowing {
Routine UntilPlayerIsAwaited(PlayedGame& game);  // or the tutorial has ended

// Tells a line for each deed: the step's id, then what was done. The problem names the step that
// couldn't be done.
Routine DoAllSteps(PlayedGame& game, std::function<void(std::string_view)> tell,
                   EnumeratorResult<std::string> problem);
}  // namespace TutorialFollowing
