// "Teams.Call": any operation by its name, for those that no other command reaches.
#pragma once
#include "foundation/fibers/routine.h"

#include <functional>

class Commands;

namespace teams {
struct ITeamOperations;

// Work is handed to "begin", which says when the next command may come.
void AddOperationsByName(Commands& commands, ITeamOperations& operations,
                         std::function<Routine(Routine work)> begin);
}  // namespace teams
