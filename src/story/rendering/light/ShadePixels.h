// The meaning of pixels in shade pictures: green is how much light is left, red how much is added.
// The build writes them (tools/shades), and the shaders in DynamicLightmap.cpp read them.
#pragma once
#include <algorithm>
#include <cstdint>

namespace ShadePixels {
constexpr std::uint32_t Pack(float left, float added) {
    const auto byte = [](float part) {
        return std::uint32_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
    };
    return byte(added) | byte(left) << 8 | 0xFF000000;
}
inline constexpr std::uint32_t nothing = Pack(1, 0);
}  // namespace ShadePixels
