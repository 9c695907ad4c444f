// The render layers that are reserved for views. story/cameras/RenderLayers.h lists the others. The
// camera of a view also has its layer as its drawing order, so cameras in front of all views need a
// higher order (see ScreenFill and KeyboardHandler).
#pragma once
#include <cstdint>

namespace ViewVellumLayers {
inline constexpr int FirstVellumViewLayer = 20, LastVellumViewLayer = 31;

// For cameras that must never see a view.
constexpr std::uint32_t RemoveViewLayersFromLayerMask(std::uint32_t mask) {
    return mask & ((1u << FirstVellumViewLayer) - 1);
}
}  // namespace ViewVellumLayers
