#include "shaped_text.h"

#include "fonts.h"
#include "line_ends.h"
#include "text_marks.h"

#include <fribidi/fribidi.h>
#include <hb.h>

namespace {
// What is known about each letter before shaping.
struct Letters {
    explicit Letters(MarkedText marked)
        : text(std::move(marked.letters)),
          runs(std::move(marked.runs)),
          levels(text.size()),
          types(text.size()),
          lineEnds(FindLineEnds(text)),
          fonts(text.size()) {}

    int Count() const { return int(text.size()); }
    const std::uint32_t* Codes() const {
        return reinterpret_cast<const std::uint32_t*>(text.data());
    }

    bool Blank(int i) const {
        const char32_t c = text[i];
        return c == ' ' || c == '\n' || c == '\t' || c == 0x3000;
    }

    std::u32string text;
    std::vector<TextRun> runs;
    std::vector<FriBidiLevel> levels;
    std::vector<FriBidiCharType> types;
    LineEnds lineEnds;
    std::vector<int> fonts;
    bool rightToLeft = false;
};

void FindDirections(Letters& l) {
    if (!l.Count()) return;
    std::vector<FriBidiBracketType> brackets(l.levels.size());
    fribidi_get_bidi_types(l.Codes(), l.Count(), l.types.data());
    fribidi_get_bracket_types(l.Codes(), l.Count(), l.types.data(), brackets.data());
    FriBidiParType paragraph = FRIBIDI_PAR_ON;
    (void)fribidi_get_par_embedding_levels_ex(l.types.data(), brackets.data(), l.Count(),
                                              &paragraph, l.levels.data());
    l.rightToLeft = FRIBIDI_IS_RTL(paragraph);
}

// Punctuation, blanks and combining marks stay in the font of the letter before, if it has them.
void ChooseFonts(Letters& l, Fonts& fonts) {
    for (int i = 0; i < l.Count(); ++i) {
        const bool common =
            l.Blank(i) || l.types[i] == FRIBIDI_TYPE_ON || l.types[i] == FRIBIDI_TYPE_NSM;
        const bool stays = i && common && fonts.Has(l.fonts[i - 1], l.text[i]);
        l.fonts[i] = stays ? l.fonts[i - 1] : fonts.Find(l.text[i]);
    }
}

// Turns off kerning around apostrophes, because the font moves letters so close to them that "we'd"
// reads as "wed".
std::vector<hb_feature_t> FindFeatures(const Letters& l, int from, int to) {
    std::vector<hb_feature_t> features;
    for (int i = from; i < to; ++i)
        if (l.text[i] == U'\'' || l.text[i] == U'’')
            features.push_back(
                {HB_TAG('k', 'e', 'r', 'n'), 0, unsigned(std::max(i - 1, 0)), unsigned(i + 1)});
    return features;
}

// The library gets the whole text and the atom's range in it, which keeps Arabic letters joined.
void ShapeAtom(ShapedText& shaped, Atom& atom, const Letters& l, int from, int to, Fonts& fonts) {
    static hb_buffer_t* const buffer = hb_buffer_create();
    const int number = l.fonts[from];
    const Font& font = fonts[number];
    hb_buffer_reset(buffer);
    hb_buffer_add_utf32(buffer, l.Codes(), l.Count(), unsigned(from), to - from);
    hb_buffer_set_direction(buffer, atom.level & 1 ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    hb_buffer_guess_segment_properties(buffer);
    if (fonts.Language()) hb_buffer_set_language(buffer, fonts.Language());
    const std::vector<hb_feature_t> features = FindFeatures(l, from, to);
    hb_shape(font.Shaper(), buffer, features.data(), unsigned(features.size()));

    unsigned count = 0;
    const hb_glyph_info_t* const info = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* const place = hb_buffer_get_glyph_positions(buffer, &count);
    const float unit = atom.scale / font.UnitsPerEm();
    for (unsigned i = 0; i < count; ++i) {
        shaped.glyphs.push_back({number, info[i].codepoint, int(info[i].cluster),
                                 atom.width + float(place[i].x_offset) * unit,
                                 float(place[i].y_offset) * unit});
        atom.width += float(place[i].x_advance) * unit;
    }
    atom.glyphCount = int(count);
}

// Chinese and Japanese, which have no blanks. Korean has them.
bool IsSpaceless(char32_t c) {
    return (c >= 0x2E80 && c < 0xAC00) || (c >= 0xFF00 && c < 0xFFF0) || c == U'…';
}

void CutIntoAtoms(ShapedText& shaped, const Letters& l, Fonts& fonts) {
    const auto together = [&](int a, int b) {
        return l.levels[a] == l.levels[b] && l.fonts[a] == l.fonts[b] && l.Blank(a) == l.Blank(b) &&
               l.text[b] != '\n';
    };
    int run = 0;
    for (int from = 0, to; from < l.Count(); from = to) {
        while (l.runs[run].end <= from) ++run;
        to = from + 1;
        while (to < l.runs[run].end && !l.lineEnds.possible[to] && together(from, to)) ++to;
        Atom atom{.firstGlyph = int(shaped.glyphs.size()),
                  .run = run,
                  .level = l.levels[from],
                  .scale = l.runs[run].scale,
                  .blank = l.Blank(from),
                  .breakAfter = l.lineEnds.possible[to],
                  .newLine = l.text[from] == '\n',
                  .wordEnds = l.lineEnds.best[to],
                  .isSpaceless = IsSpaceless(l.text[to - 1]),
                  .pause = IsPause(l.text[to - 1])};
        if (!atom.newLine) ShapeAtom(shaped, atom, l, from, to, fonts);
        shaped.atoms.push_back(atom);
    }
}

ShapedText Shape(Letters letters, Fonts& fonts) {
    FindDirections(letters);
    ChooseFonts(letters, fonts);

    ShapedText shaped;
    shaped.letterCount = letters.Count();
    shaped.rightToLeft = letters.rightToLeft;
    for (const TextRun& run : letters.runs)
        shaped.runs.push_back({run.bold, run.coloured, run.colour});
    CutIntoAtoms(shaped, letters, fonts);
    return shaped;
}
}  // namespace

ShapedText ShapeText(std::string_view text, float size, Fonts& fonts) {
    return Shape(Letters(ReadMarks(text, size)), fonts);
}

ShapedText ShapePlainText(std::u32string text, Fonts& fonts) {
    MarkedText plain{std::move(text), {}};
    plain.runs.push_back({.end = int(plain.letters.size())});
    return Shape(Letters(std::move(plain)), fonts);
}
