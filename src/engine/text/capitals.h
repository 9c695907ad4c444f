// Turns "Runde Brille" into "RUNDE BRILLE", in the same way for all languages.
#pragma once
#include <string>

std::string ToUpper(const std::string& text);
