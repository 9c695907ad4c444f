/*
 * Turns rows of text into quads that show letters drawn on the pages of the LetterSetter. PlaceRow
 * has a row shaped as a whole, has its glyphs drawn at a whole number of pixels and scales the
 * results to the wanted size. RowWidth and the measuring branch of GetGlyphInfo get by without
 * drawing. All three need a current LetterSetter, so IsValid must be true before PlaceRow or
 * RowWidth is called. WatchTexture announces when coordinates or pixel sizes used earlier no
 * longer hold.
 */
#include "UIDynamicFont.h"

#include "engine/draw/cameras/camera.h"
#include "engine/text/letter_setter.h"
#include "ui/toolkit/elements/UIProjectSettings.h"

#include <algorithm>
#include <cmath>

namespace {
// The size at which letters are drawn if renderSizes is empty, whatever size is wanted.
constexpr int measureSize = 20;
// For text of size 1. The line height isn't the distance between lines, which UIFont's
// lineSpacingModifier changes. The ascent must be 0.5 + baseLine in engine/text/text_lines.cpp, so
// that lines have the same positions as on canvases.
constexpr float lineHeight = 1, ascent = 0.84f;

// Treats all pages of letters as one texture, one below the other.
struct LetterTexture : IUITexture {
    // Must be more than engine/draw/pages ever uses at the same time, for pictures and letters.
    // Letters on later pages would be garbled.
    static constexpr int pages = 64;
    static constexpr float length = 1024;

    // Page 0 is at the top, where y is 1, and part.y counts downward within a page. The middle of
    // page 1 is at 1 - 1.5 / 64 = 0.9765625.
    static Vector2 PlaceOf(int page, Vector2 part) {
        return {part.x, 1 - (float(page) + part.y) / pages};
    }
    Vector2 Size() const override { return {length, length * pages}; }
    // The reverse of PlaceOf: y = 0.9765625 gives 1.5, so page 1, whose area starts at 1 - 2 / 64
    // = 0.96875. The clamp is needed at the lower edge, where y = 0 would give page 64, one too
    // many.
    UISource Find(Vector2 place) const override {
        const int page = std::clamp(int((1 - place.y) * pages), 0, pages - 1);
        return {.page = page, .area = {0, 1 - float(page + 1) / pages, 1, 1.0f / pages}};
    }
};

// Screen pixels for one unit of the view, by the tighter side: a 540 x 1920 screen with a 1080 x
// 1920 view gives 0.5. The lower bound keeps the result above zero even if the screen has no size.
float PixelsPerUnit() {
    const UIProjectSettings* const settings = UIProjectSettings::Get();
    const Vector2 view = settings ? settings->defaultViewSize : Vector2{1080, 1920};
    return std::max(std::min(screenSize.x / view.x, screenSize.y / view.y), 0.01f);
}
}  // namespace

void VellumFont::Members(MemberList& m) { m("heavy", heavy); }

void UIDynamicFont::Members(MemberList& m) {
    UIFont::Members(m);
    m("vellumFont", vellumFont);
    m("baselineAdjust", baselineAdjust);
    m("sizeModifier", sizeModifier);
    m("renderSizes", renderSizes);
}

bool UIDynamicFont::IsValid() const { return vellumFont && LetterSetter::Current(); }

float UIDynamicFont::GetLineHeightFromFontSize(float fontSize) const {
    return IsValid() ? fontSize * lineHeight : 0;
}

// With no adjustment, size 50 gives 42. A baselineAdjust of 0.1 gives 37, and as PrintRow
// subtracts the ascent, the letters move up by 5.
float UIDynamicFont::GetAscentFromFontSize(float fontSize) const {
    return IsValid() ? (ascent / lineHeight - baselineAdjust) * fontSize : 0;
}

// One material serves all dynamic fonts, since boldness is passed to Draw with each glyph instead
// of being set here.
const UIMaterial* UIDynamicFont::Material() const {
    static const UIMaterial letters{nullptr, std::make_shared<LetterTexture>(), {}};
    return IsValid() ? &letters : nullptr;
}

// Takes the first size that is large enough, or the last one if none is. With 16, 32 and 64, a
// wanted 20 gives 32 and 100 gives 64. The binary search needs the sizes in ascending order.
int UIDynamicFont::RequestSize(float wantedSize) const {
    if (renderSizes.empty()) return measureSize;
    const auto enough =
        std::ranges::lower_bound(renderSizes, wantedSize, {}, [](int size) { return float(size); });
    return enough != renderSizes.end() ? *enough : renderSizes.back();
}

std::optional<UIFont::GlyphInfo> UIDynamicFont::GetGlyphInfo(char32_t ch, float fontSize,
                                                             bool calcOnly) const {
    if (!IsValid()) return {};
    // PlaceRow leaves the advance of its glyphs at 0, because rows move the cursor by their whole
    // width. For a single letter, the row's width is therefore filled in as the advance.
    if (!calcOnly) {
        Row row;
        PlaceRow({&ch, 1}, fontSize, row);
        if (row.glyphs.empty()) return {};
        row.glyphs[0].info.advance = row.width;
        return row.glyphs[0].info;
    }
    // Measures are for size 1 and are only scaled here. Nothing is drawn, so the texture
    // coordinates stay unset.
    const LetterMeasure& letter = LetterSetter::Current()->Measure(ch);
    const float size = fontSize * (1 + sizeModifier);
    GlyphInfo info;
    info.advance = letter.advance * size;
    info.width = letter.box.width * size;
    info.height = letter.box.height * size;
    info.bearing = letter.box.x * size;
    info.min = letter.box.Low() * size;
    info.max = letter.box.High() * size;
    return info;
}

void UIDynamicFont::PlaceRow(std::u32string_view letters, float fontSize, Row& row) const {
    LetterSetter& setter = *LetterSetter::Current();
    const auto shaped = setter.Set(letters);
    const float size = fontSize * (1 + sizeModifier);
    // At least one pixel, because unit divides by this. With no renderSizes and 1.5 pixels per
    // unit, letters are drawn at 30 pixels; for size 60 without a modifier, unit is 2, so a letter
    // 10 pixels wide becomes 20 wide.
    const int pixels =
        std::max(1, int(std::lround(float(RequestSize(fontSize)) * PixelsPerUnit())));
    const float unit = size / float(pixels);
    for (const RowGlyph& glyph : shaped->glyphs) {
        const DrawnLetter drawn = setter.Draw(glyph, pixels, vellumFont->heavy);
        // The low y of the part is its upper edge, since PlaceOf counts downward. That is why
        // from.y goes to the top corners.
        const Vector2 from = drawn.part.Low(), to = drawn.part.High();
        const auto place = [&](float x, float y) {
            return LetterTexture::PlaceOf(drawn.page, {x, y});
        };
        PlacedGlyph& placed = row.glyphs.emplace_back();
        placed.position = Vector2{row.width + glyph.x * size, glyph.y * size};
        placed.letterIndex = glyph.letterIndex;
        placed.info = {.bearing = drawn.area.x * unit,
                       .width = drawn.area.width * unit,
                       .height = drawn.area.height * unit,
                       .min = drawn.area.Low() * unit,
                       .max = drawn.area.High() * unit,
                       .uvTopLeft = place(from.x, from.y),
                       .uvTopRight = place(to.x, from.y),
                       .uvBottomLeft = place(from.x, to.y),
                       .uvBottomRight = place(to.x, to.y)};
    }
    // Uses the shaped width rather than a sum over glyphs, as RowWidth does, so that measured and
    // printed rows agree.
    row.width += shaped->width * size;
}

float UIDynamicFont::RowWidth(std::u32string_view letters, float fontSize) const {
    return LetterSetter::Current()->Set(letters)->width * fontSize * (1 + sizeModifier);
}

// Checks for changes just before meshes are filled, and again before each camera draws.
void UIDynamicFont::WatchTexture() {
    // PixelsPerUnit is never below 0.01, so the initial 0 makes the first check with a
    // LetterSetter raise the event.
    static int generation = -1;
    static float pixelsPerUnit = 0;
    // Being static, the connection is made once, however often WatchTexture is called.
    static const Connection watching = UIFrame::UpdateStarts.Connect([] {
        const LetterSetter* const setter = LetterSetter::Current();
        if (!setter) return;
        const int now = setter->Generation();
        const float pixels = PixelsPerUnit();
        if (generation == now && pixelsPerUnit == pixels) return;
        generation = now;
        pixelsPerUnit = pixels;
        TextureRebuilt.Raise();
    });
}
