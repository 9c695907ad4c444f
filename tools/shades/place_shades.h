// Computes how much light each variation of a place's furniture takes from the walls and floors,
// and how much its lamps add.
#pragma once
#include "tools/archives/ArchiveKinds.h"

// Adds "shades.table" and "shades.png" if the place's template asks for them.
void PlanShades(const std::string& sources, PlannedArchive& place);
