// Makes parts of models pulse in a colour: set "isOn" in their material. They all share "colour",
// which is a value for all shaders.
#pragma once

namespace Highlight {
inline constexpr const char* isOn = "_CHARACTER_ELEMENT_HIGHLIGHT";
inline constexpr const char* colour = "_CharacterHighlightColour";
}  // namespace Highlight
