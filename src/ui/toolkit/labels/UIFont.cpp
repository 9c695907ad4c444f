/*
 * Prints and measures text, and finds the size at which it fits an area. Print cuts the text into
 * line feeds, sprites and rows of letters; a PrintState carries the cursor, line widths and first
 * vertices from one piece to the next. With a mesh, PrintRow adds quads, which FinishLine and
 * AlignDown then shift into alignment. Without one, the same loop only measures, and FitText
 * repeats it with different sizes. Sprites travel through the text as private letters, so
 * ConvertSpriteEncodingToUnicode has to run before printing if encodings are to be replaced.
 */
#include "UIFont.h"

#include "UILabel.h"
#include "engine/node/node_tree.h"
#include "foundation/text/format.h"
#include "foundation/text/utf8.h"

#include <algorithm>
#include <cmath>

void UIFont::EmbeddedSprite::Members(MemberList& m) {
    m("spriteName", spriteName);
    m("encoding", encoding);
    m("scaleModifier", scaleModifier);
}

void UIFont::Members(MemberList& m) {
    m("lineSpacingModifier", lineSpacingModifier);
    m("embeddedSprites", embeddedSprites);
}

std::string UIFont::FindError() const {
    // The atlas is looked up only if the font has sprites, so a font without them needs no atlas.
    // An empty result means no error.
    const UIAtlas* const atlas = embeddedSprites.empty() ? nullptr : UIAtlas::Default();
    for (const EmbeddedSprite& one : embeddedSprites)
        if (!atlas || !atlas->GetSprite(one.spriteName))
            return Format("the project's atlas has no sprite \"{0}\"", one.spriteName);
    return {};
}

// Compares final replacements rather than the fonts themselves, so a change to a replacement also
// reaches labels that name the font it replaces.
void UIFont::MarkAsDirty() {
    for (UILabel* const label : NodeTree::Current().Root().FindAllBelow<UILabel>())
        if (UIFont* const font = label->Font();
            font && &font->FinalReplacement() == &FinalReplacement()) {
            label->SetFont(nullptr);
            label->SetFont(font);
        }
}

// ---------------------------------------------------------------- single letters
float UIFont::GetWidth(char32_t glyph, float fontSize) const {
    const auto info = TryGetGlyphInfo(glyph, fontSize, true);
    return info ? info->advance : 0;
}

// The letter's distance from PRIVATE_UNICODE_START is the index of its sprite. With three sprites,
// 0xE000 to 0xE002 are sprites and 0xE003 isn't.
bool UIFont::IsSprite(char32_t ch) const {
    return ch >= PRIVATE_UNICODE_START && ch < PRIVATE_UNICODE_END &&
           ch - PRIVATE_UNICODE_START < embeddedSprites.size();
}

std::optional<UIFont::GlyphInfo> UIFont::TryGetGlyphInfo(char32_t ch, float fontSize,
                                                         bool calcOnly) const {
    if (IsSprite(ch)) return GetSpriteInfo(embeddedSprites[ch - PRIVATE_UNICODE_START], fontSize);
    // Private letters beyond the list of sprites are shown as a question mark.
    const bool isPrivate = ch >= PRIVATE_UNICODE_START && ch < PRIVATE_UNICODE_END;
    return GetGlyphInfo(isPrivate ? U'?' : ch, fontSize, calcOnly);
}

// The sprite's box reaches from the bottom of the line to the ascent. With an ascent of 42 and a
// line height of 50 at size 50, below is 0 and the height 42, so a sprite twice as wide as high
// takes up 84.
std::optional<UIFont::GlyphInfo> UIFont::GetSpriteInfo(const EmbeddedSprite& embedded,
                                                       float fontSize) const {
    const float size = (1 + embedded.scaleModifier) * fontSize;
    const float ascent = GetAscentFromFontSize(size),
                below = size - GetLineHeightFromFontSize(size);
    GlyphInfo info;
    // Sub-mesh 1 makes GetMaterials choose the atlas's material, and ignoreColor keeps the text's
    // colours off the sprite.
    info.subMesh = 1;
    info.ignoreColor = true;
    info.height = ascent - below;
    // A square is the fallback: if the sprite or the texture is missing, the text still keeps room
    // for it.
    info.advance = info.width = info.height;
    const UIAtlas* const atlas = UIAtlas::Default();
    const auto sprite = atlas ? atlas->GetSprite(embedded.spriteName) : nullptr;
    if (sprite && atlas->Texture()) {
        if (sprite->outer.height > 0) info.width = Aspect(sprite->outer.Size()) * info.height;
        info.advance = info.width;
        const Vector2 pixels = atlas->Texture()->Size();
        // Atlases may store sprites in pixels, whereas vertices need fractions of the texture.
        const Rect uv =
            atlas->GetCoordinates() == UIAtlas::Coordinates::Pixels
                ? UIMath::ConvertToTexCoords(sprite->outer, int(pixels.x), int(pixels.y))
                : sprite->outer;
        info.uvTopLeft = uv.TopLeft();
        info.uvTopRight = uv.High();
        info.uvBottomLeft = uv.Low();
        info.uvBottomRight = uv.BottomRight();
    }
    info.min = {0, below};
    info.max = {info.width, ascent};
    return info;
}

// Sub-mesh 0 holds letters and 1 sprites. Other numbers, or 1 in a font without sprites, give
// null.
const UIMaterial* UIFont::GetMaterials(int subMesh) const {
    if (subMesh == 0) return Material();
    const UIAtlas* const atlas =
        subMesh == 1 && !embeddedSprites.empty() ? UIAtlas::Default() : nullptr;
    return atlas ? atlas->SpriteMaterial() : nullptr;
}

// Sprites are handled in list order, so a longer encoding has to come before a shorter one that it
// starts with. If ":)" is first, ":))" turns into that sprite and a bracket, and a later ":))"
// finds nothing.
void UIFont::ConvertSpriteEncodingToUnicode(std::u32string& text) const {
    for (std::size_t i = 0; i < embeddedSprites.size(); ++i) {
        std::u32string encoding;
        for (std::string_view rest = embeddedSprites[i].encoding; !rest.empty();)
            encoding += TakeLetter(rest);
        // An empty encoding would be found at any position and make the text longer without end.
        if (encoding.empty()) continue;
        for (auto at = text.find(encoding); at != text.npos; at = text.find(encoding, at + 1))
            text.replace(at, encoding.size(), 1, PRIVATE_UNICODE_START + char32_t(i));
    }
}

// ---------------------------------------------------------------- printing
struct UIFont::PrintState {
    const PrintOptions& options;
    float size, ascent;
    // Null if the text is only measured.
    MeshData* mesh;
    bool joins = false;  // measures whole rows, because joined letters can be narrower

    // Starts at the top left of the text. Since y points up, each line feed makes it more
    // negative.
    Vector2 cursor{};
    // The right edge of the current line, and that of the widest line so far.
    float printedLastX = 0, printedTotalX = 0;
    int index = 0;              // in the text
    std::size_t lineStart = 0;  // index of the line's first vertex
    std::size_t textStart = 0;  // index of the text's first vertex
    int lookAhead = 0;
    float stopRenderingAtIndex = 0;

    void StartTypeWriter(int letters);
    // 0 or less: not typed yet; below 1: the letter is still growing.
    float Visibility(int letter) const {
        // With a lookAhead of 1 and a stop at 3, letter 3 gives 1, letter 4 gives 0.5 and letter 5
        // gives 0.
        return std::min(1 - (float(letter) - stopRenderingAtIndex) / float(lookAhead + 1), 1.0f);
    }
    void TakeWidth(const GlyphInfo& info, float pen);
    void AddGlyph(const GlyphInfo& info, Vector2 pen, float visibility) const;
    void FinishLine();
    void AlignDown(float height) const;
};

// Spreads the progress so that nothing shows at 0 and the last letter is complete just at 1. For
// 10 letters, a lookahead of 1 and progress 0.5, the stop is (-0.1 + 1.1 * 0.5) * 10 - 1 = 3.5:
// letter 3 is complete, letter 4 at 0.75 and letter 5 at 0.25. The text must not be empty, because
// the lookahead is divided by its length.
void UIFont::PrintState::StartTypeWriter(int letters) {
    const float all = float(letters), progress = std::clamp(options.typeWriterProgress, 0.0f, 1.0f);
    // With the stop past the last letter and no lookahead, Visibility gives 1 for the whole text.
    stopRenderingAtIndex = all;
    if (progress >= 1) return;
    lookAhead = std::max(options.typeWriterLookahead, 0);
    const float ahead = float(lookAhead) / all;
    stopRenderingAtIndex = (-ahead + (1 + ahead) * progress) * all - 1;
}

// Spaces at the end of a line don't make it wider.
void UIFont::PrintState::TakeWidth(const GlyphInfo& info, float pen) {
    if (info.width <= 0) return;
    printedLastX = std::max(printedLastX, pen + info.max.x);
    printedTotalX = std::max(printedTotalX, printedLastX);
}

// UILabel::UpdateGeometryColorsOnly relies on this order of the corners for gradients.
void UIFont::PrintState::AddGlyph(const GlyphInfo& info, Vector2 pen, float visibility) const {
    const auto seen = [=](Colour colour) { return colour.WithAlpha(colour.a * visibility); };
    const Colour top = seen(info.ignoreColor ? Colour() : options.colorTop),
                 bottom = seen(info.ignoreColor ? Colour() : options.colorBottom);
    // Letters still being typed are larger than their final box and shrink to it. At visibility
    // 0.5, a box 20 wide gets 5 more on both sides.
    const Vector2 grown = (info.max - info.min) / 2 * (1 - visibility);
    const Vector2 low = pen + info.min - grown, high = pen + info.max + grown;
    mesh->AddVertex(low, info.uvBottomLeft, bottom);
    mesh->AddVertex({low.x, high.y}, info.uvTopLeft, top);
    mesh->AddVertex(high, info.uvTopRight, top);
    mesh->AddVertex({high.x, low.y}, info.uvBottomRight, bottom);
    mesh->AddTrianglesForQuad(info.subMesh);
    mesh->numSubmeshes = std::max(mesh->numSubmeshes, info.subMesh + 1);
}

void UIFont::PrintState::FinishLine() {
    if (mesh && options.alignment != Alignment::Left) {
        // For a line of 200 in an area of 300, centring moves it by 50, and the remaining
        // alignment by 100. A line wider than the area gives a negative value and moves left.
        const float free = options.rect.x - printedLastX;
        for (std::size_t i = lineStart; i < mesh->verts.size(); ++i)
            mesh->verts[i].x += options.alignment == Alignment::Center ? free / 2 : free;
    }
    // The next line must start after these vertices, or its alignment would shift them again.
    if (mesh) lineStart = mesh->verts.size();
    printedLastX = 0;
}

// Runs once the height of the whole text is known. Starting at textStart leaves vertices alone
// that were in the mesh before this text.
void UIFont::PrintState::AlignDown(float height) const {
    if (!mesh || options.vAlignment == VAlignment::Top) return;
    const float free = options.rect.y - height;
    for (std::size_t i = textStart; i < mesh->verts.size(); ++i)
        mesh->verts[i].y -= options.vAlignment == VAlignment::Center ? free / 2 : free;
}

Vector2 UIFont::Print(std::u32string_view text, float wantedSize, const PrintOptions& options,
                      MeshData* mesh) const {
    if (!IsValid() || text.empty()) return {};
    PrintState state{options, wantedSize, GetAscentFromFontSize(wantedSize), mesh};
    return Print(state, text);
}

Vector2 UIFont::Print(PrintState& state, std::u32string_view text) const {
    MeshData* const mesh = state.mesh;
    if (mesh) state.lineStart = state.textStart = mesh->verts.size();
    state.StartTypeWriter(int(text.size()));
    for (std::u32string_view rest = text; !rest.empty();) {
        // A line feed is taken alone, and so is each letter when measuring without joins.
        // Otherwise a whole row is taken, because joined letters depend on their neighbours.
        const std::size_t taken = rest[0] != U'\n' && (mesh || state.joins) ? RowLength(rest) : 1;
        const std::u32string_view row = rest.substr(0, taken);
        if (rest[0] == U'\n') {
            state.FinishLine();
            // Size 20 with a modifier of 0.1 moves the cursor down by 22.
            state.cursor = {0, state.cursor.y - state.size * (1 + lineSpacingModifier)};
        } else if (mesh) {
            PrintRow(state, row);
        } else if (state.joins && !IsSprite(rest[0])) {
            MeasureRow(state, row);
        } else {
            // Sprites come here even when rows are measured, since RowWidth may be overridden by a
            // font that sets only letters.
            MeasureGlyph(state, rest[0]);
        }
        // Line feeds count too, so the index matches the text length given to StartTypeWriter.
        state.index += int(taken);
        rest.remove_prefix(taken);
    }
    // The last line isn't ended by a line feed of its own and would otherwise stay unaligned.
    state.FinishLine();
    // Three lines of size 20 without a modifier leave the cursor at -40, which gives 60. A line
    // feed at the end adds an empty line.
    const float height = state.size - state.cursor.y;
    state.AlignDown(height);
    return {state.printedTotalX, height};
}

void UIFont::MeasureGlyph(PrintState& state, char32_t ch) const {
    const auto info = TryGetGlyphInfo(ch, state.size, true);
    if (!info) return;
    state.TakeWidth(*info, state.cursor.x);
    state.cursor.x += info->advance;
}

void UIFont::MeasureRow(PrintState& state, std::u32string_view letters) const {
    // In a row of spaces, npos + 1 wraps around to 0, and the line's right edge stays as it was.
    // The cursor still moves by the full width below, so a sprite after the spaces is placed
    // correctly.
    const std::size_t end = letters.find_last_not_of(U' ') + 1;
    if (end) state.printedLastX = state.cursor.x + RowWidth(letters.substr(0, end), state.size);
    state.printedTotalX = std::max(state.printedTotalX, state.printedLastX);
    state.cursor.x += RowWidth(letters, state.size);
}

float UIFont::RowWidth(std::u32string_view letters, float fontSize) const {
    float width = 0;
    for (const char32_t letter : letters) width += GetWidth(letter, fontSize);
    return width;
}

// The number of letters up to the next line feed or sprite. A sprite is a row of its own.
std::size_t UIFont::RowLength(std::u32string_view text) const {
    const auto ends = [this](char32_t ch) { return ch == U'\n' || IsSprite(ch); };
    // The search skips the first letter, so the text must not be empty, and the result is at least
    // 1. Without that, the loop in Print could stand still.
    const auto end = std::find_if(text.begin() + 1, text.end(), ends);
    return IsSprite(text[0]) ? 1 : std::size_t(end - text.begin());
}

void UIFont::PrintRow(PrintState& state, std::u32string_view letters) const {
    static Row row;  // reused to save allocations, because texts are printed one at a time
    // PlaceRow adds to the glyphs and width it is given, so both have to be reset first.
    row.glyphs.clear();
    row.width = 0;
    if (!IsSprite(letters[0]))
        PlaceRow(letters, state.size, row);
    else if (const auto info = TryGetGlyphInfo(letters[0], state.size, false)) {
        row.glyphs.push_back({*info, {}, 0});
        row.width = info->advance;
    }
    for (const PlacedGlyph& glyph : row.glyphs) {
        // The cursor marks the top of the line, and glyph boxes are relative to the baseline,
        // which lies one ascent lower.
        const Vector2 pen = state.cursor + glyph.position - Vector2{0, state.ascent};
        // Counted even for letters not typed yet, so that the text's size and alignment stay the
        // same while it is being typed.
        state.TakeWidth(glyph.info, pen.x);
        const float visibility = state.Visibility(state.index + glyph.letterIndex);
        if (visibility > 0) state.AddGlyph(glyph.info, pen, visibility);
    }
    // Moved only after the loop, because glyph positions are relative to the start of the row.
    state.cursor.x += row.width;
}

// Letters without info are left out, but the others keep their index in the row, so the typewriter
// still treats them in the order of the text.
void UIFont::PlaceRow(std::u32string_view letters, float fontSize, Row& row) const {
    for (std::size_t i = 0; i < letters.size(); ++i)
        if (const auto info = TryGetGlyphInfo(letters[i], fontSize, false)) {
            row.glyphs.push_back({*info, {row.width, 0}, int(i)});
            row.width += info->advance;
        }
}

// ---------------------------------------------------------------- fitting
std::u32string UIFont::WordWrapText(std::u32string_view text, float areaWidth,
                                    float textSize) const {
    static WordWrapCalculator calculator;
    return calculator.WordWrapText(text, areaWidth, textSize, *this);
}

// Without word wrap, the text is measured once and its size is scaled down to fit. With it, line
// breaks change with the size, so a fitting size is searched for in steps that halve.
UIFont::FittedText UIFont::FitText(std::u32string text, const PrintOptions& options,
                                   float maxFontSize, bool wordWrap) const {
    constexpr int mostTries = 10;
    constexpr float closeEnough = 0.95f;
    // Comes before measuring, so that a sprite is measured as a sprite and not as the letters of
    // its encoding.
    if (options.useEmbeddedSprites) ConvertSpriteEncodingToUnicode(text);
    const float largest = maxFontSize > 0 ? maxFontSize : MAX_FONT_SIZE;
    // Starts no higher than the area, since a single line already takes up its full size. As
    // previous is 0, the first step equals the starting size.
    float current = std::min(largest, options.rect.y), previous = 0, best = 0;
    std::u32string shown;
    const auto measure = [&](float size) {  // returns which fractions of the area's size are used
        shown = wordWrap ? WordWrapText(text, options.rect.x, size) : text;
        // With word wrap, the text is measured many times. That is too slow with joined letters.
        PrintState state{options, size, 0, nullptr, !wordWrap};
        const Vector2 printed = IsValid() && !shown.empty() ? Print(state, shown) : Vector2();
        // Rounding the text down and the area up keeps fractions from counting as too large: 100.9
        // in an area of 100 still gives 1. The lower bound avoids dividing by zero for an empty
        // area.
        return Vector2{std::floor(printed.x) / std::max(std::ceil(options.rect.x), 1.0f),
                       std::floor(printed.y) / std::max(std::ceil(options.rect.y), 1.0f)};
    };
    Vector2 used = measure(current);
    // From 40, a text that is too large leads to 20; if that fits, 30 comes next, and if that
    // doesn't, 25.
    for (int tries = 1; wordWrap; ++tries) {
        const float step = std::fabs(current - previous);
        const bool fits = used.x <= 1 && used.y <= 1;
        if (fits) best = std::max(best, current);
        // Stops early once both sides are filled to 95 % or a fitting size has reached the largest
        // one.
        if (fits && ((used.x >= closeEnough && used.y >= closeEnough) || best >= largest)) break;
        previous = std::exchange(current, fits ? current + step / 2 : current - step / 2);
        if (tries == mostTries) break;
        used = measure(current);
    }
    // The last try may have been another size, so the best one is measured again to make shown and
    // used belong to it.
    if (best > 0 && wordWrap) used = measure(current = best);
    // Only shrinks: a text at size 40 that takes up twice the area's width gets 20, while one that
    // fits keeps its size.
    return {current / std::max({used.x, used.y, 1.0f}), std::move(shown)};
}
