// The sound of people who speak: nobody understands a word, but the pitch depends on the voice.
#pragma once
#include "tools/sounds/recipe.h"

#include <string_view>

// A hum for each vowel, near the voice's own pitch, a short noise for each consonant, and a pause
// for everything else.
SoundRecipe Murmur(std::string_view voice, std::string_view text);
