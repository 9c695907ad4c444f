// Opens the team window. If the player has no name yet, they're asked for one first. Without a
// connection, a message appears instead of the window.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

namespace teams {
enum class FirstTab { Usual, Chat };  // Chat only matters to players who have a team

struct IOpenTeamViewFlow {
    virtual ~IOpenTeamViewFlow() = default;
    // Does nothing if the window is open or opening.
    virtual void Run(FirstTab firstTab = FirstTab::Usual) = 0;
    virtual bool IsRunning() const = 0;
    // Only prepares the window: makes sure that the player has a name, and fetches their team.
    // Shows an error if there is no connection, but not if fetching the team fails.
    virtual Routine Initialize(EnumeratorResult<bool> result) = 0;
};
}  // namespace teams
