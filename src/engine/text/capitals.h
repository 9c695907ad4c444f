// Turns "Runde Brille" into "RUNDE BRILLE", in the same way for all languages.
#pragma once
#include <string>

std::string ToCapitals(const std::string& text);
