// Parts of models that pulse with a colour: their material has the first value, and all of them
// take on the second one, which is a value for all shaders.
#pragma once

namespace Highlight {
inline constexpr const char* isOn = "_CHARACTER_ELEMENT_HIGHLIGHT";
inline constexpr const char* colour = "_CharacterHighlightColour";
}  // namespace Highlight
