// The 32 layers by which cameras choose what they see. Nodes have the first unless they say more.
// Views have 20 to 31, see ViewVellumLayers.h.
#pragma once
#include <cstdint>

namespace RenderLayers {
inline constexpr int Default = 0;
inline constexpr int FirstCutsceneWidget = 1, LastCutsceneWidget = 4;
inline constexpr int FirstCharacterWidget = 5, LastCharacterWidget = 8;
inline constexpr int Characters = 9;
inline constexpr int SecondaryLocation = 10;  // the place that the second camera shows
inline constexpr int RevealCharacter = 11, ReflectionObjects = 12, TutorialHighlights = 13, UI = 14;
inline constexpr int OnlyInMirrors = 15;  // the side of a place that no camera sees
inline constexpr int StageWidget = 19;

// While something is revealed, one place is seen by both cameras of the story: the first one sees
// Default and Characters, the second one SecondaryLocation and RevealCharacter. So who changes
// stands on Characters, his copy with the old look on RevealCharacter, and whoever belongs into
// both pictures goes to the layer of the camera that is about to draw (RevealLayerPreserver).
constexpr std::uint32_t Mask(int layer) { return 1u << layer; }
}  // namespace RenderLayers
