// Opens the team's window, for whoever sends the player there. It asks for a name first where there
// is none, and says what is in the way.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

namespace teams {
struct IOpenTeamViewFlow {
    virtual ~IOpenTeamViewFlow() = default;
    virtual void Run() = 0;  // nothing while it is open, or about to be
    virtual bool IsRunning() const = 0;
    // Only what comes before it: the player has a name, and the own team is known. Without an
    // answer of the service it fails without a word.
    virtual Routine Initialize(EnumeratorResult<bool> result) = 0;
};
}  // namespace teams
