// Decides whether a level of a minigame can be played now. If not, shows the player why.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IMinigame;

struct LevelRequirementHandlerContext {
    const IMinigame& Minigame;
    int LevelIndex;  // from 0
};

struct LevelRequirementResult {
    bool RequirementsWereMet = false;
    bool ExitMinigames = false;  // the player leaves to do what is missing
};

struct ILevelRequirementHandler {
    virtual ~ILevelRequirementHandler() = default;
    virtual Routine RequirementsMet(LevelRequirementHandlerContext context,
                                    EnumeratorResult<LevelRequirementResult> result) = 0;
};
