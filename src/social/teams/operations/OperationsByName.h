// The console command "Teams.Call", which calls any operation by its name, even those without a
// command of their own.
#pragma once
#include "foundation/fibers/routine.h"

#include <functional>

class Commands;

namespace teams {
struct ITeamOperations;

// begin starts the work, and returns a routine that ends when the next command may run.
void AddOperationsByName(Commands& commands, ITeamOperations& operations,
                         std::function<Routine(Routine work)> begin);
}  // namespace teams
