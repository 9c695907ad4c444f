// What people sound like when they speak: nobody understands a word, but everybody hears who it is.
#pragma once
#include "tools/sounds/recipe.h"

#include <string_view>

// A hum for each letter, by the voice's own pitch; a breath for each blank and mark.
SoundRecipe Murmur(std::string_view voice, std::string_view text);
