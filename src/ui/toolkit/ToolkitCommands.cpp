/*
 * Adds three console commands that run the toolkit's helpers on typed input and print the results.
 * Toolkit.Wrap also needs the current typesetter, because it measures letters in the real font.
 */
#include "ToolkitCommands.h"

#include "UIMath.h"
#include "UITextEncoding.h"
#include "WordWrap.h"
#include "engine/text/typesetter.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "foundation/text/utf8.h"

namespace {
// Measures letters in the game's own font.
struct TypesetterAdvance : IGlyphAdvanceProvider {
    // Sets the letter as a text of its own, so any kerning between neighbours isn't counted.
    float GetWidth(char32_t glyph, float fontSize) const override {
        TextStyle style;
        style.size = fontSize;
        return Typesetter::Current()->Set(ToUtf8(std::u32string(1, glyph)), style)->Size().x;
    }
};
}  // namespace

void AddToolkitCommands(Commands& commands) {
    commands.Add(
        "Toolkit.Wrap", "Breaks a text into lines of this width, at size 40", {{"width"}, {"text"}},
        [](float width, RestOfLine text) {
            WordWrapCalculator calculator;
            PrintLine(ToUtf8(calculator.WordWrapText(text.text, width, 40, TypesetterAdvance())));
        });
    commands.Add("Toolkit.Markup", "Prints the symbols in a text, and the text without them",
                 {{"text"}}, [](RestOfLine text) {
                     // The block's type is the index, so the order must be that of its enum, and a
                     // new type needs a name here.
                     static constexpr const char* names[] = {"Unknown", "Text", "SetColor",
                                                             "Sprite", "Italic"};
                     // Start and length refer to the text with its symbols, so each block is cut
                     // from the input as typed.
                     for (const auto& block : UITextEncoding::CreateSymbolList(text.text))
                         PrintLine(Format("{0} \"{1}\"", names[int(block.type)],
                                          text.text.substr(std::size_t(block.startIndex),
                                                           std::size_t(block.length))));
                     PrintLine(UITextEncoding::StripSymbols(text.text));
                 });
    commands.Add("Toolkit.Colour", "Prints a colour as a number, in hex, and converted back",
                 {{"value"}}, [](Colour colour) {
                     // The hex number leaves out the lowest eight bits: of 0x11223344 only
                     // 0x112233 is passed on. The conversion back uses all 32.
                     const std::uint32_t packed = UIMath::ColorToInt(colour);
                     PrintLine(Format("{0} {1} {2}", packed, UIMath::DecimalToHex(packed >> 8),
                                      ToText(UIMath::IntToColor(packed))));
                 });
}
