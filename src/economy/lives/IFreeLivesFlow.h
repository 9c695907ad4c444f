// Lets the player earn free lives, for example by watching a video. Check
// ILivesRules::IsFreeLivesAvailable first.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IFreeLivesFlow {
    virtual ~IFreeLivesFlow() = default;
    virtual Routine Run(EnumeratorResult<bool> succeeded) = 0;
};
