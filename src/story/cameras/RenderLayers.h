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
inline constexpr int StageWidget = 19;

constexpr std::uint32_t Mask(int layer) { return 1u << layer; }
}  // namespace RenderLayers
