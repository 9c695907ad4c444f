// The 32 layers by which cameras choose what they see. Nodes are on the first one by default. Views
// use 20 to 31, see ViewVellumLayers.h. Templates contain these numbers, such as "layer: 9" in
// content/People/Person.json.
//
// While a person's new look is revealed, both cameras of the story show the same place: the first
// one sees Default and Characters, the second one SecondaryLocation and RevealCharacter. So the
// person who changes is on Characters, and the copy with the old look on RevealCharacter. Everybody
// who belongs in both pictures is moved to the layer of the camera that is about to draw
// (RevealLayerPreserver).
#pragma once
#include <cstdint>

namespace RenderLayers {
inline constexpr int Default = 0;
inline constexpr int FirstCutsceneWidget = 1, LastCutsceneWidget = 4;
inline constexpr int FirstCharacterWidget = 5, LastCharacterWidget = 8;
inline constexpr int Characters = 9;
inline constexpr int SecondaryLocation = 10;  // the place that the second camera shows
inline constexpr int RevealCharacter = 11, ReflectionObjects = 12, TutorialHighlights = 13, UI = 14;
inline constexpr int OnlyInMirrors = 15;  // the side of a place that is only seen in mirrors
inline constexpr int StageWidget = 19;

constexpr std::uint32_t Mask(int layer) { return 1u << layer; }
inline constexpr std::uint32_t peopleMask = Mask(Characters) | Mask(RevealCharacter);
}  // namespace RenderLayers
