/*
 * Turns a text and its style into placed glyphs, keeps the results, and later makes quads from
 * them. Set first looks for finished lines, then for the shape they are made from, so a text that
 * only gets another box isn't shaped again. AppendQuads fetches an image for each visible glyph,
 * which needs DrawInto to have been called before. What the keys leave out, such as colours,
 * outline and boldness, is read from the style while drawing. A new language or new fonts empty
 * both caches.
 */
#include "typesetter.h"

#include "fonts.h"
#include "letter_images.h"
#include "letter_setter.h"
#include "recent_cache.h"
#include "text_lines.h"

#include <cmath>
#include <tuple>

namespace {
// Added for every font, whereas the style's boldness only counts for font 0. At 40 pixels it gives
// 0.03 * 40 * 64 = 76.8, so 77 in AppendQuads.
constexpr float boldMark = 0.03f;  // what <b> adds to the weight, as a share of the size

constexpr std::size_t cached = 2000;

Typesetter* current = nullptr;

// Long texts are heavier, because typing one makes a new text with each letter.
std::size_t WeightOf(std::string_view text) { return 1 + text.size() / 50; }
}  // namespace

struct TypesetText::Content {
    std::shared_ptr<const ShapedText> shaped;
    TextLines lines;
};

// Content is only complete in this file, and the unique_ptr needs that to delete it. A text fresh
// from this constructor has no content, so the getters below work only after Set has filled it.
TypesetText::TypesetText() = default;
TypesetText::~TypesetText() = default;
Vector2 TypesetText::Size() const { return content_->lines.size; }
float TypesetText::FontSize() const { return content_->lines.fontSize; }
int TypesetText::LineCount() const { return content_->lines.lines; }
int TypesetText::LetterCount() const { return content_->shaped->letterCount; }

struct Typesetter::Parts {
    explicit Parts(const std::string& folder) : fonts(folder) {}

    using ShapeKey = std::pair<std::string, float>;
    using LinesKey =
        std::tuple<ShapeKey, float, float, float, float, float, bool, int, bool, bool, TextAlign>;

    // The key holds a size only if Set put one there. Otherwise the shape made for the first size
    // that asks also serves the others.
    std::shared_ptr<const ShapedText> Shape(const ShapeKey& key, float size) {
        return shaped.Get(
            key, [&] { return std::make_shared<ShapedText>(ShapeText(key.first, size, fonts)); },
            WeightOf(key.first));
    }

    // Callers that still hold a text keep it through their shared_ptr, but Set makes new ones from
    // now on.
    void ForgetTexts() {
        letters.ClearCache();
        shaped = decltype(shaped){cached};
        set = decltype(set){cached};
    }

    // Members are built from top to bottom, and letters takes fonts and images, so both must stay
    // above it.
    Fonts fonts;
    std::unique_ptr<LetterImages> images;
    LetterSetter letters{fonts, images};
    RecentCache<ShapeKey, ShapedText> shaped{cached};
    RecentCache<LinesKey, TypesetText> set{cached};
};

Typesetter::Typesetter(const std::string& fontFolder)
    : parts_(std::make_unique<Parts>(fontFolder)) {
    current = this;
}

Typesetter::~Typesetter() {
    // A newer typesetter may have taken over by now, and it must stay the current one.
    if (current == this) current = nullptr;
}

Typesetter* Typesetter::Current() { return current; }

std::shared_ptr<const TypesetText> Typesetter::Set(std::string_view text, const TextStyle& style,
                                                   Vector2 box) {
    // The style's size only matters for the shape if there are size marks.
    const bool marked = text.find("<size=") != text.npos;
    // ReadScale turns <size=48> into a share of 1.2 at size 40, but of 2 at size 24, so such
    // shapes can't be shared between sizes.
    const Parts::ShapeKey shapeKey{text, marked ? style.size : 0};
    const Parts::LinesKey key{shapeKey,   style.size,     style.minSize,        style.lineHeight,
                              box.x,      box.y,          style.wrap,           style.lines,
                              style.even, style.cutWords, style.horizontalAlign};
    return parts_->set.Get(
        key,
        [&] {
            auto made = std::make_shared<TypesetText>();
            made->content_ = std::make_unique<TypesetText::Content>();
            made->content_->shaped = parts_->Shape(shapeKey, style.size);
            made->content_->lines = BreakIntoLines(*made->content_->shaped, style, box,
                                                   *parts_->Shape({"…", 0}, style.size));
            return made;
        },
        WeightOf(text));
}

void Typesetter::SetLanguage(std::string_view code) {
    parts_->fonts.SetLanguage(code);
    parts_->ForgetTexts();
}

void Typesetter::AddFonts(std::vector<std::string> files) {
    parts_->fonts.Add(std::move(files));
    parts_->ForgetTexts();  // they may show boxes for letters that were missing
}

void Typesetter::DrawInto(ILetterPages& pages) {
    parts_->images = std::make_unique<LetterImages>(parts_->fonts, pages);
}

void Typesetter::StartFrame() {
    if (parts_->images) parts_->images->StartFrame();
}

int Typesetter::Generation() const { return parts_->images ? parts_->images->Generation() : 0; }

void Typesetter::AppendQuads(const TypesetText& text, const TextStyle& style,
                             const TextPlace& place, std::vector<LetterQuad>& out) {
    if (!parts_->images) return;
    const TypesetText::Content& content = *text.content_;
    // A text of size 40 that shrank to 30 gives 0.75, and an outline of 4 becomes 3. The style
    // must therefore have the size that Set was given.
    const float shrunk = content.lines.fontSize / style.size;
    // With 2 pixels per unit, 10.3 becomes round(20.6) / 2 = 10.5. Only the glyph's place is
    // rounded; the image's offset, counted in pixels, is added afterwards.
    const auto onGrid = [&](float at) {
        return place.wholePixels ? std::round(at * place.pixelsPerUnit) / place.pixelsPerUnit : at;
    };
    const auto pass = [&](float lower, float outline, const Colour& colour, bool isFace) {
        for (const PlacedGlyph& glyph : content.lines.glyphs) {
            if (glyph.letterIndex >= place.visibleLetters || glyph.size <= 0) continue;
            const RunLook& run = content.shaped->runs[glyph.run];
            const int pixels = std::max(1, int(std::lround(glyph.size * place.pixelsPerUnit)));
            // The style makes only the main font bolder: the others are heavy enough.
            const float heavy = (glyph.font ? 0 : style.boldness) + (run.bold ? boldMark : 0);
            // Outline and weight are also based on the rounded size, so that a growing text needs
            // few images.
            const float unit = glyph.size / float(pixels);
            // Outline and weight are whole 64ths of a pixel, so nearly equal values share an
            // image. An outline of 2 at 0.5 units per pixel is 4 pixels, or 256.
            const LetterImage& image = parts_->images->Find(
                {glyph.font, glyph.id, pixels, int(std::lround(outline * shrunk / unit * 64)),
                 int(std::lround(heavy * float(pixels) * 64))});
            if (image.Empty()) continue;
            const float x = onGrid(place.corner.x + glyph.x) + image.area.x * unit;
            const float y = onGrid(place.corner.y + glyph.y - lower) + image.area.y * unit;
            out.push_back({{x, y, image.area.width * unit, image.area.height * unit},
                           image.place.part,
                           image.place.page,
                           glyph.letterIndex,
                           !isFace,
                           isFace && run.coloured ? run.colour : colour});
        }
    };
    // The shadow is drawn with the outline's width, so that it matches the outlined letters above
    // it.
    if (style.shadow > 0) pass(style.shadow * shrunk, style.outline, style.shadowColour, false);
    if (style.outline > 0) pass(0, style.outline, style.outlineColour, false);
    pass(0, 0, style.colour, true);
}
