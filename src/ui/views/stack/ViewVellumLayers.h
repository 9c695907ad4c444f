// The render layers that are reserved for views.
#pragma once
#include <cstdint>

namespace ViewVellumLayers {
inline constexpr int FirstVellumViewLayer = 20, LastVellumViewLayer = 31;

// For cameras that must never see a view.
constexpr std::uint32_t RemoveViewLayersFromLayerMask(std::uint32_t mask) {
    return mask & ((1u << FirstVellumViewLayer) - 1);
}
}  // namespace ViewVellumLayers
