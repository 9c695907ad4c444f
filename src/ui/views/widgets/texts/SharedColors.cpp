/*
 * Recolours texts and graphics with a colour looked up by name in the palette. When a component is
 * enabled, WithSharedColor finds the Text on its owner and hands the colour to Apply, which the
 * subclasses direct to the text itself, its outline or its shadow. ColorObject does the same on
 * request for single objects or lists, and its caller chooses whose alpha counts. Outline and
 * shadow belong to the style, so they are changed in a copy that SetStyle puts back.
 */
#include "SharedColors.h"

#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/text/format.h"

// The name must be in the palette, because the result of the lookup is dereferenced unchecked. The
// callers here first test that there is a name.
Colour SharedColor::Color() const { return *Palette::Find(name_); }

bool FromText(std::string_view text, SharedColor& colour, MemberList& list) {
    // An empty text is accepted and clears the name, which turns the recolouring off. An unknown
    // name is reported, and the colour keeps the name it had.
    if (!text.empty() && !Palette::Find(text))
        list.ReportError(Format("\"{0}\" isn't in the palette", text));
    else
        colour.name_ = text;
    return true;  // errors have already been reported
}

void WithSharedColor::Members(MemberList& m) { m("colour", sharedColor_); }

void WithSharedColor::OnEnabled() {
    if (Text* const text = Owner().Find<Text>(); text && sharedColor_)
        Apply(*text, sharedColor_.Color());
}

void TextWithSharedColor::Apply(Text& text, Colour colour) const {
    text.colour = colour.WithAlpha(text.colour.a);
}

// Copies the text's colour into the style first, because SetStyle sets the text's colour to the
// style's.
static void Restyle(Text& text, Colour TextStyle::* member, Colour colour) {
    TextStyle style = text.Style();
    style.colour = text.colour;
    // The pointer to member lets outline and shadow share this code. The alpha kept is that of the
    // chosen field, not that of the text.
    style.*member = colour.WithAlpha((style.*member).a);
    text.SetStyle(style);
}

void OutlineWithSharedColor::Apply(Text& text, Colour colour) const {
    Restyle(text, &TextStyle::outlineColour, colour);
}

void ShadowWithSharedColor::Apply(Text& text, Colour colour) const {
    Restyle(text, &TextStyle::shadowColour, colour);
}

// ---------------------------------------------------------------- several graphics at once
static Colour WithKeptAlpha(Colour colour, Colour before, ColorObject::Alpha alpha) {
    return alpha == ColorObject::Alpha::Kept ? colour.WithAlpha(before.a) : colour;
}

void ColorObject::ApplyColor(Graphic& graphic, Alpha alpha) const {
    if (*this) graphic.colour = WithKeptAlpha(Color(), graphic.colour, alpha);
}

void ColorObject::ApplyColors(const std::vector<Ref<Graphic>>& graphics, Alpha alpha) const {
    for (const Ref<Graphic>& graphic : graphics) ApplyColor(*graphic, alpha);
}

void ColorObject::ApplyEffectColor(Text& text, Alpha alpha) const {
    if (!*this) return;
    TextStyle style = text.Style();
    // SetStyle would otherwise replace the text's own colour with the one in the style, as in
    // Restyle.
    style.colour = text.colour;
    style.outlineColour = WithKeptAlpha(Color(), style.outlineColour, alpha);
    style.shadowColour = WithKeptAlpha(Color(), style.shadowColour, alpha);
    text.SetStyle(style);
}

void ColorObject::ApplyEffectColors(const std::vector<Ref<Text>>& texts, Alpha alpha) const {
    for (const Ref<Text>& text : texts) ApplyEffectColor(*text, alpha);
}

void GraphicsAndEffectColors::Members(MemberList& m) {
    m("color", color);
    m("graphics", graphics);
    m("effects", effects);
}

void GraphicsAndEffectColors::ApplyTextColor() const {
    color.ApplyColors(graphics, ColorObject::Alpha::Kept);
    color.ApplyEffectColors(effects, ColorObject::Alpha::Kept);
}
