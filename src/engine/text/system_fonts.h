// The fonts that the device has for all programs.
#pragma once
#include <string>
#include <vector>

std::vector<std::string> SystemFonts();  // paths, in the order of their names
