/*
 * Lists the device's fonts, keeps those whose path contains a known fragment, and hands them to
 * the current typesetter, if there is one.
 */
#include "GlyphkitFallbacks.h"

#include "engine/text/system_fonts.h"
#include "engine/text/typesetter.h"

#include <algorithm>

namespace {
// Parts of the file names of fonts with many letters, for each kind of device.
constexpr std::string_view fragments[] = {"roboto-reg", "applesd", "sfui", "applesdgothicneo",
                                          "notosanscjk"};

// Works on a copy, which it turns to lower case like the fragments: "Roboto-Regular.ttf" matches
// "roboto-reg".
bool IsWanted(std::string path) {
    for (char& c : path)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return std::ranges::any_of(fragments,
                               [&](std::string_view part) { return path.contains(part); });
}
}  // namespace

Routine GlyphkitFallbacks::Init() {
    std::vector<std::string> fonts = SystemFonts();
    std::erase_if(fonts, [](const std::string& path) { return !IsWanted(path); });
    if (Typesetter* const typesetter = Typesetter::Current())
        typesetter->AddFonts(std::move(fonts));
    // Nothing here waits; this only makes the function a coroutine.
    co_return;
}
