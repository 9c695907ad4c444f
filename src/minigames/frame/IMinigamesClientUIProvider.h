// What minigames have of the game around them: its curtain, and the view after a won level.
#pragma once
#include "foundation/fibers/routine.h"

class ILevelCompleteView;

struct IMinigamesClientUIProvider {
    virtual ~IMinigamesClientUIProvider() = default;
    virtual ILevelCompleteView& CreateLevelCompleteView() = 0;
    virtual Routine ShowTransition() = 0;       // covers the screen, unless it is covered
    virtual Routine RemoveAllTransition() = 0;  // shows it again
};
