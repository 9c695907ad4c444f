/*
 * Converts colours to and from text and keeps the palette. Reading tries the palette first and
 * hexadecimal digits second, so a name that looks like digits means the palette's colour.
 */
#include "colour.h"

#include "foundation/records/members.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <map>

namespace {
std::map<std::string, Colour, std::less<>>& PaletteColours() {
    // Made at the first call, so Set also works while other files' static objects are being
    // constructed.
    static std::map<std::string, Colour, std::less<>> names;
    return names;
}

// "plum" or "plum 60".
bool FromPalette(std::string_view text, Colour& colour) {
    // Without a space, find returns npos, which min turns into the whole length.
    const std::size_t nameEnd = std::min(text.find(' '), text.size());
    const Colour* const named = Palette::Find(text.substr(0, nameEnd));
    if (!named) return false;
    int percent = 100;
    if (nameEnd < text.size()) {
        const auto [end, error] = std::from_chars(text.begin() + nameEnd + 1, text.end(), percent);
        // The number must reach the end of the text: "plum 60%" isn't accepted.
        if (error != std::errc() || end != text.end()) return false;
    }
    // Scales the palette's own alpha: 0.5 at 60 % becomes 0.3.
    colour = named->WithAlpha(named->a * float(std::clamp(percent, 0, 100)) / 100);
    return true;
}
}  // namespace

void Palette::Set(std::string_view name, const Colour& colour) {
    PaletteColours().insert_or_assign(std::string(name), colour);
}

const Colour* Palette::Find(std::string_view name) {
    const auto found = PaletteColours().find(name);
    // The pointer survives later additions, since map entries don't move; setting the same name
    // again changes the colour behind it.
    return found == PaletteColours().end() ? nullptr : &found->second;
}

std::string ToText(const Colour& colour) {
    const auto byte = [](float part) {  // halves are rounded to even
        return unsigned(std::nearbyint(std::clamp(part, 0.0f, 1.0f) * 255));
    };
    char text[16];
    std::snprintf(text, sizeof text, "%02X%02X%02X%02X", byte(colour.r), byte(colour.g),
                  byte(colour.b), byte(colour.a));
    return text;
}

bool FromText(std::string_view text, Colour& colour) {
    if (FromPalette(text, colour)) return true;
    std::string digits(text);
    RemoveAll(digits, "0x");
    RemoveAll(digits, "#");
    if (digits.size() == 6) digits += "FF";
    if (digits.size() < 8) return false;
    std::uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.data(), digits.data() + 8, value, 16);
    // from_chars stops at a wrong digit without an error, so the end has to be checked too.
    if (error != std::errc() || end != digits.data() + 8) return false;
    colour = Colour::FromHex(value >> 8, float(value & 255) / 255);
    return true;
}

bool FromText(std::string_view text, Colour& colour, MemberList& list) {
    if (!FromText(text, colour))
        list.ReportError("colour expected: a palette name, \"plum 60\" or \"#7D4A64\"");
    return true;  // the problem has been reported
}
