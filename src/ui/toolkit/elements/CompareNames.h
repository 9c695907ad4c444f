// Sorts names as people do: "a" and "A" come before "b", and "coin_10" before "coin_2".
#pragma once
#include <string_view>

int CompareNames(std::string_view a, std::string_view b);  // below 0: a comes first
