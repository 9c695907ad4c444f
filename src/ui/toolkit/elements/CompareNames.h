// Compares names alphabetically: "a" and "A" come before "b". Digits aren't read as numbers, so
// "coin_10" comes before "coin_2".
#pragma once
#include <string_view>

int CompareNames(std::string_view a, std::string_view b);  // below 0: a comes first
