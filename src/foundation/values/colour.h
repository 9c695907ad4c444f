// A colour whose parts aren't multiplied by its alpha.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

class MemberList;

struct Colour {
    float r = 1, g = 1, b = 1, a = 1;

    static constexpr Colour FromHex(std::uint32_t rgb, float alpha = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255,
                alpha};
    }

    constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    bool operator==(const Colour&) const = default;

    // Tints one colour with another.
    friend constexpr Colour operator*(Colour x, Colour y) {
        return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a};
    }
};

constexpr Colour LerpNoClamp(Colour a, Colour b, float t) {
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t,
            a.a + (b.a - a.a) * t};
}

// "FF0000FF" is opaque red.
std::string ToText(const Colour& colour);

// Reads six or eight hexadecimal digits, with or without "#" or "0x", and names from the palette:
// "plum 60" is plum with 60 % alpha.
bool FromText(std::string_view text, Colour& colour);
bool FromText(std::string_view text, Colour& colour, MemberList& list);  // reports problems

// The game's colours, by the names that documents use. Set them before any document is read.
namespace Palette {
void Set(std::string_view name, const Colour& colour);
const Colour* Find(std::string_view name);
}  // namespace Palette
