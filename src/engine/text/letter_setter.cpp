#include "letter_setter.h"

#include "fonts.h"
#include "letter_images.h"
#include "recent_cache.h"
#include "text_lines.h"

#include <cmath>
#include <hb.h>
#include <unordered_map>
#include <utility>

namespace {
constexpr std::size_t maxCachedRows = 1000;

LetterSetter* currentSetter = nullptr;

// For programs that draw nothing: letters still have their sizes.
struct NoPages : ILetterPages {
    bool Add(int width, int height, const std::uint32_t*, Place& place) override {
        constexpr float page = 1024;
        place = {0, {0, 0, float(width) / page, float(height) / page}};
        return true;
    }
    void Clear() override {}
};
}  // namespace

struct LetterSetter::Known {
    explicit Known(Fonts& fonts) : unseen(fonts, nowhere) {}

    std::unordered_map<char32_t, LetterMeasure> measures;
    RecentCache<std::u32string, LetterRow> rows{maxCachedRows};
    NoPages nowhere;
    LetterImages unseen;
};

LetterSetter::LetterSetter(Fonts& fonts, const std::unique_ptr<LetterImages>& images)
    : fonts_(fonts),
      images_(images),
      cache_(std::make_unique<Known>(fonts)),
      previous_(std::exchange(currentSetter, this)) {}

LetterSetter::~LetterSetter() {
    if (currentSetter == this) currentSetter = previous_;
}

LetterSetter* LetterSetter::Current() { return currentSetter; }

const LetterMeasure& LetterSetter::Measure(char32_t letter) {
    const auto [place, isNew] = cache_->measures.try_emplace(letter);
    LetterMeasure& measure = place->second;
    if (!isNew) return measure;
    const Font& font = fonts_[fonts_.Find(letter)];
    hb_codepoint_t glyph = 0;
    hb_font_get_nominal_glyph(font.Shaper(), letter, &glyph);
    const float unit = 1 / font.UnitsPerEm();
    measure.advance = float(hb_font_get_glyph_h_advance(font.Shaper(), glyph)) * unit;
    hb_glyph_extents_t box{};
    if (hb_font_get_glyph_extents(font.Shaper(), glyph, &box))  // its height is negative
        measure.box = {float(box.x_bearing) * unit, float(box.y_bearing + box.height) * unit,
                       float(box.width) * unit, float(-box.height) * unit};
    return measure;
}

std::shared_ptr<const LetterRow> LetterSetter::Set(std::u32string_view row) {
    return cache_->rows.Get(std::u32string(row), [&] {
        const ShapedText shaped = ShapePlainText(std::u32string(row), fonts_);
        auto made = std::make_shared<LetterRow>();
        for (const int i : VisualOrder(shaped)) {
            const Atom& atom = shaped.atoms[std::size_t(i)];
            for (int g = atom.firstGlyph; g < atom.firstGlyph + atom.glyphCount; ++g) {
                const Glyph& glyph = shaped.glyphs[std::size_t(g)];
                made->glyphs.push_back(
                    {glyph.font, glyph.id, glyph.letterIndex, made->width + glyph.x, glyph.y});
            }
            made->width += atom.width;
        }
        return made;
    });
}

DrawnLetter LetterSetter::Draw(const RowGlyph& glyph, int pixels, float heavy) {
    LetterImages& images = images_ ? *images_ : cache_->unseen;
    const float weight = glyph.font ? 0 : heavy;  // the other fonts are heavy enough
    const LetterImage& image = images.Find(
        {glyph.font, glyph.id, pixels, 0, int(std::lround(weight * float(pixels) * 64))});
    return {image.area, image.place.part, int(image.place.page)};
}

void LetterSetter::ClearCache() { cache_ = std::make_unique<Known>(fonts_); }

int LetterSetter::Generation() const { return images_ ? images_->Generation() : 0; }
