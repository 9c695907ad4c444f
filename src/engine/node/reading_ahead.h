// Reads templates before they are needed, a few in each frame, so that nothing has to wait for
// them.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>

// Reads all templates in a folder, such as "GameBoard" below content/. Errors are reported when the
// templates are needed.
Routine PreloadTemplatesInBackground(std::string content, std::string folder);
