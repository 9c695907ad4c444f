// The fonts that are installed on this machine.
#pragma once
#include <string>
#include <vector>

std::vector<std::string> SystemFonts();  // full paths, sorted
