// Reads templates before somebody needs them, a few in each frame, so that none of them is late.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

// All of a folder, "GameBoard" below content/. Their faults are told when they are needed.
Routine ReadTemplatesBesideFrames(std::string content, std::string folder);
