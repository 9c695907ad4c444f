// Creates unique ids: "0f8fad5b-d9cb-469f-a165-70867728950e". They use the system's random numbers,
// never the game's own.
#pragma once
#include <string>

std::string NewGuid();
inline constexpr const char* emptyGuid = "00000000-0000-0000-0000-000000000000";
