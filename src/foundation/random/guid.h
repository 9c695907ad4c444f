// Ids that nobody has used before: "0f8fad5b-d9cb-469f-a165-70867728950e". They come from the
// system, never from the game's own random numbers.
#pragma once
#include <string>

std::string NewGuid();
inline constexpr const char* emptyGuid = "00000000-0000-0000-0000-000000000000";
