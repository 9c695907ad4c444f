// Proposes looks for a new person out of the visual elements of the model, for tools that write
// sheets.
#pragma once
#include "CharacterCustomization.h"

class CharacterVisualizer;

namespace CharacterLoadoutGenerator {
// One for each category with elements that are worn by default.
std::vector<CharacterCustomization> GenerateDefaultOptions(CharacterVisualizer& visualizer);
// One for each category, in which nothing of it is worn.
std::vector<CharacterCustomization> GenerateDisabledOptions(CharacterVisualizer& visualizer);
}  // namespace CharacterLoadoutGenerator
