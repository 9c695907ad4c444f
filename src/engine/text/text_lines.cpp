#include "text_lines.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace {
constexpr float endless = 1e9f;
constexpr float baseLine = 0.34f;  // how far it lies below the middle of a line

// A range of atoms, without the blanks at its end.
struct Line {
    int from = 0, to = 0;
    float width = 0, scale = 1;  // for a text of size 1
};

Line MakeLine(const std::vector<Atom>& atoms, int from, int to) {
    Line line{from, to};
    while (line.to > from && atoms[line.to - 1].blank) --line.to;
    float scale = 0;
    for (int i = from; i < line.to; ++i) {
        line.width += atoms[i].width;
        scale = std::max(scale, atoms[i].scale);
    }
    if (scale > 0) line.scale = scale;
    return line;
}

std::vector<Line> BreakLines(const std::vector<Atom>& atoms, float widest) {
    std::vector<Line> lines;
    const int count = int(atoms.size());
    int from = 0;
    float used = 0;
    const auto close = [&](int to) {
        lines.push_back(MakeLine(atoms, from, to));
        from = to;
        used = 0;
    };
    for (int i = 0, next; i < count; i = next) {  // a word may be several atoms: "Level" + "۱۲"
        float word = 0, blanks = 0;
        bool ends = false;
        for (next = i; next < count;) {
            const Atom& atom = atoms[next++];
            (atom.blank ? blanks : word) += atom.width;
            ends = atom.newLine;
            if (atom.breakAfter) break;
        }
        if (i > from && used + word > widest) close(i);
        used += word + blanks;
        if (ends) close(next);
    }
    if (from < count || lines.empty()) close(count);
    return lines;
}

// Atoms of a line from left to right: whatever reads the other way is turned over, innermost first.
std::vector<int> FromLeftToRight(const std::vector<Atom>& atoms, const Line& line) {
    std::vector<int> order;
    int highest = 0;
    for (int i = line.from; i < line.to; ++i) {
        order.push_back(i);
        highest = std::max(highest, atoms[i].level);
    }
    for (int level = highest; level > 0; --level)
        for (auto from = order.begin(); from != order.end();) {
            const auto reads = [&](int atom) { return atoms[atom].level >= level; };
            from = std::find_if(from, order.end(), reads);
            const auto to = std::find_if_not(from, order.end(), reads);
            std::reverse(from, to);
            from = to;
        }
    return order;
}

Vector2 SizeOf(const std::vector<Line>& lines, const TextStyle& style, float size) {
    Vector2 all;
    for (const Line& line : lines) {
        all.x = std::max(all.x, line.width * size);
        all.y += line.scale * size * style.lineHeight;
    }
    return all;
}

std::vector<Line> LinesAt(float size, const ShapedText& text, const TextStyle& style, Vector2 box) {
    const bool wraps = style.wrap && box.x > 0;
    return BreakLines(text.atoms, wraps ? box.x / size + 1e-3f : endless);
}

// Tries sizes on the same atoms and never shapes again.
float FittingSize(const ShapedText& text, const TextStyle& style, Vector2 box) {
    const auto fits = [&](float size) {
        const Vector2 needs = SizeOf(LinesAt(size, text, style, box), style, size);
        return (box.x <= 0 || needs.x <= box.x + 0.01f) && (box.y <= 0 || needs.y <= box.y + 0.01f);
    };
    if (style.smallest <= 0 || style.smallest >= style.size || fits(style.size)) return style.size;
    float low = style.smallest, high = style.size;
    while (high - low > 0.5f) {
        const float middle = (low + high) / 2;
        (fits(middle) ? low : high) = middle;
    }
    return low;
}
}  // namespace

TextLines BreakIntoLines(const ShapedText& text, const TextStyle& style, Vector2 box) {
    TextLines out;
    out.fontSize = FittingSize(text, style, box);
    const std::vector<Line> lines = LinesAt(out.fontSize, text, style, box);
    out.size = SizeOf(lines, style, out.fontSize);
    out.lines = int(lines.size());

    const float width = std::max(box.x, out.size.x);
    const float side = style.across == TextAlign::Middle                         ? 0.5f
                       : (style.across == TextAlign::Start) == !text.rightToLeft ? 0.0f
                                                                                 : 1.0f;
    float top = out.size.y;
    for (const Line& line : lines) {
        const float height = line.scale * out.fontSize * style.lineHeight;
        const float y = top - height / 2 - line.scale * out.fontSize * baseLine;
        float x = (width - line.width * out.fontSize) * side;
        for (const int i : FromLeftToRight(text.atoms, line)) {
            const Atom& atom = text.atoms[i];
            for (int g = atom.firstGlyph; g < atom.firstGlyph + atom.glyphs; ++g) {
                const Glyph& glyph = text.glyphs[g];
                out.glyphs.push_back({glyph.font, glyph.id, glyph.letter, atom.run,
                                      out.fontSize * atom.scale, x + glyph.x * out.fontSize,
                                      y + glyph.y * out.fontSize});
            }
            x += atom.width * out.fontSize;
        }
        top -= height;
    }
    return out;
}
