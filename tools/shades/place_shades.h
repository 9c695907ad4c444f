// Finds out what each look of each piece of furniture in a place keeps from its walls and floors,
// and what its lamps shine on.
#pragma once
#include "tools/archives/ArchiveKinds.h"

// Adds "shades.table" and "shades.png" where the place's template asks for them.
void PlanShades(const std::string& sources, PlannedArchive& place);
