// Generates looks for a new person from the visual elements of the model. For tools that write
// configurations.
#pragma once
#include "CharacterCustomization.h"

class CharacterVisualizer;

namespace CharacterLoadoutGenerator {
// Returns one look for each category that has default elements.
std::vector<CharacterCustomization> GenerateDefaultOptions(CharacterVisualizer& visualizer);
// Returns one look for each category, without any elements.
std::vector<CharacterCustomization> GenerateDisabledOptions(CharacterVisualizer& visualizer);
}  // namespace CharacterLoadoutGenerator
