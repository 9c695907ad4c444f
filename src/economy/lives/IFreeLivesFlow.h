// What a player does for free lives, such as watching a video. Whether any are on offer say the
// ILivesRules.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IFreeLivesFlow {
    virtual ~IFreeLivesFlow() = default;
    virtual Routine Run(EnumeratorResult<bool> succeeded) = 0;
};
