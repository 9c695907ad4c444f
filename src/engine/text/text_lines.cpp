#include "text_lines.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <span>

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

std::vector<Line> BreakLines(const std::vector<Atom>& atoms, int from, int to, float widest) {
    std::vector<Line> lines;
    float used = 0;
    const auto close = [&](int end) {
        lines.push_back(MakeLine(atoms, from, end));
        from = end;
        used = 0;
    };
    for (int i = from, next; i < to; i = next) {  // a word may be several atoms: "Level" + "۱۲"
        float word = 0, blanks = 0;
        bool ends = false;
        for (next = i; next < to;) {
            const Atom& atom = atoms[next++];
            (atom.blank ? blanks : word) += atom.width;
            ends = atom.newLine;
            if (atom.breakAfter) break;
        }
        if (i > from && used + word > widest) close(i);
        used += word + blanks;
        if (ends) close(next);
    }
    if (from < to || lines.empty()) close(to);
    return lines;
}

// Breaks the atoms into lines that are about equally wide. There are at most this many, unless they
// would be too wide.
std::vector<Line> EvenLines(const std::vector<Atom>& atoms, int from, int to, std::size_t count,
                            float widest) {
    for (float narrow = 0; widest - narrow > 0.1f;) {
        const float middle = (narrow + widest) / 2;
        (BreakLines(atoms, from, to, middle).size() > count ? narrow : widest) = middle;
    }
    return BreakLines(atoms, from, to, widest);
}

bool IsOneWord(const std::vector<Atom>& atoms, const Line& line) {
    return std::none_of(atoms.begin() + line.from, atoms.begin() + std::max(line.from, line.to - 1),
                        [](const Atom& atom) { return atom.breakAfter; });
}

// Moves everything after the last pause of a line to the next one, unless the first would get too
// short or the next too wide.
bool EndAtPause(const std::vector<Atom>& atoms, Line& line, Line& next, float widest) {
    constexpr float shortest = 0.4f;  // of the width
    int end = next.from - 1;
    while (end > line.from && !atoms[end - 1].pause) --end;
    const Line start = MakeLine(atoms, line.from, end), rest = MakeLine(atoms, end, next.to);
    if (start.width < shortest * widest || rest.width > widest) return false;
    line = start;
    next = rest;
    return true;
}

// Doesn't let lines end after a hyphen, because that would look worse than a short line.
std::vector<Atom> WithWholeWords(std::vector<Atom> atoms) {
    for (Atom& atom : atoms) atom.breakAfter &= atom.blank || atom.isSpaceless || atom.newLine;
    return atoms;
}

// A very short last line looks forgotten, so all lines of its paragraph are then made about equally
// wide.
void EvenOut(const std::vector<Atom>& atoms, std::vector<Line>& lines, float widest) {
    constexpr float fewLetters = 3.2f;                    // the width of this many letters
    constexpr float shortWord = 0.4f, shortLine = 0.25f;  // of the width
    const std::vector<Atom> words = WithWholeWords(atoms);
    std::size_t first = 0;  // index of the paragraph's first line
    for (std::size_t i = 1; i < lines.size(); ++i) {
        Line& last = lines[i];
        const Atom& atomBefore = atoms[last.from - 1];
        if (atomBefore.newLine) first = i;
        const bool ends = i + 1 == lines.size() || atoms[lines[i + 1].from - 1].newLine;
        if (!ends || first == i || atomBefore.pause) continue;
        const auto evenOut = [&] {
            const std::size_t count = i + 1 - first;
            const auto even = EvenLines(words, lines[first].from, last.to, count, widest);
            const auto fits = [&](const Line& line) { return line.width <= widest; };
            if (even.size() == count && std::ranges::all_of(even, fits))
                std::ranges::copy(even, lines.begin() + std::ptrdiff_t(first));
        };
        if (!atomBefore.isSpaceless) {
            if (last.width < (IsOneWord(words, last) ? shortWord : shortLine) * widest) evenOut();
            continue;
        }
        // In scripts without blanks, lines end inside words, and the last one often has only one or
        // two letters. The lines before it then end at a pause instead.
        if (EndAtPause(atoms, lines[i - 1], last, widest)) {
            for (std::size_t line = i - 1; line > first; --line)
                if (atoms[lines[line].from - 1].pause ||
                    !EndAtPause(atoms, lines[line - 1], lines[line], widest))
                    break;
        } else if (last.width <= fewLetters) {
            evenOut();
        }
    }
}

// The atoms of a line from left to right. Parts that are read the other way are reversed, innermost
// first.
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
    return BreakLines(text.atoms, 0, int(text.atoms.size()),
                      wraps ? box.x / size + 1e-3f : endless);
}

bool Fits(float size, const ShapedText& text, const TextStyle& style, Vector2 box) {
    const std::vector<Line> lines = LinesAt(size, text, style, box);
    const Vector2 needs = SizeOf(lines, style, size);
    return (box.x <= 0 || needs.x <= box.x + 0.01f) && (box.y <= 0 || needs.y <= box.y + 0.01f) &&
           (style.lines <= 0 || int(lines.size()) <= style.lines);
}

// Tries different sizes without shaping the text again.
float FittingSize(const ShapedText& text, const TextStyle& style, Vector2 box) {
    if (style.minSize <= 0 || style.minSize >= style.size || Fits(style.size, text, style, box))
        return style.size;
    float low = style.minSize, high = style.size;
    while (high - low > 0.5f) {
        const float middle = (low + high) / 2;
        (Fits(middle, text, style, box) ? low : high) = middle;
    }
    return low;
}

// Appends the atom's glyphs before this letter, and returns the shortened atom. If it is read from
// right to left, the letters that are cut off are on its left.
Atom AppendStart(const ShapedText& text, Atom atom, int letters, std::vector<Glyph>& glyphs) {
    const auto all =
        std::span(text.glyphs).subspan(std::size_t(atom.firstGlyph), std::size_t(atom.glyphCount));
    const auto kept = std::size_t(
        std::ranges::count_if(all, [=](const Glyph& one) { return one.letterIndex < letters; }));
    const bool fromRight = atom.level % 2;
    const std::size_t first = fromRight ? all.size() - kept : 0, end = first + kept;
    const float left = first > 0 && kept ? all[first].x : 0;
    atom.width = (end < all.size() ? all[end].x : atom.width) - left;
    atom.firstGlyph = int(glyphs.size());
    atom.glyphCount = int(kept);
    for (Glyph glyph : all.subspan(first, kept)) {
        glyph.x -= left;
        glyphs.push_back(glyph);
    }
    return atom;
}

// The first letters of a text, followed by "…".
ShapedText Shortened(const ShapedText& text, int letters, const ShapedText& ellipsis) {
    ShapedText out{{}, {}, text.runs, text.letterCount, text.rightToLeft};
    for (const Atom& atom : text.atoms) {
        out.atoms.push_back(AppendStart(text, atom, letters, out.glyphs));
        if (out.atoms.back().glyphCount < atom.glyphCount) break;
    }
    while (!out.atoms.empty() && (out.atoms.back().blank || !out.atoms.back().glyphCount))
        out.atoms.pop_back();
    Atom end = ellipsis.atoms.front();
    if (!out.atoms.empty()) {
        Atom& last = out.atoms.back();
        last.breakAfter = last.newLine = false;
        end.run = last.run;
        end.level = last.level;
        end.scale = last.scale;
        end.width *= last.scale;
    }
    end.firstGlyph = int(out.glyphs.size());
    for (Glyph glyph : ellipsis.glyphs) {
        glyph.letterIndex = letters;
        glyph.x *= end.scale;
        out.glyphs.push_back(glyph);
    }
    out.atoms.push_back(end);
    return out;
}

// Appends each letter as an atom of its own, in reading order.
void AppendLetters(ShapedText& text, const Atom& atom, std::vector<Atom>& atoms) {
    std::vector<Atom> letters;
    const int end = atom.firstGlyph + atom.glyphCount;
    for (int from = atom.firstGlyph, to; from < end; from = to) {
        const float left = text.glyphs[from].x;
        for (to = from; to < end && text.glyphs[to].letterIndex == text.glyphs[from].letterIndex;
             ++to) {
        }
        Atom& one = letters.emplace_back(atom);
        one.firstGlyph = from;
        one.glyphCount = to - from;
        one.width = (to < end ? text.glyphs[to].x : atom.width) - left;
        one.breakAfter = one.wordEnds = true;
        for (int i = from; i < to; ++i) text.glyphs[i].x -= left;
    }
    if (atom.level % 2) std::ranges::reverse(letters);
    atoms.insert(atoms.end(), letters.begin(), letters.end());
}

// Lets words that are wider than a line be split after any letter.
ShapedText WithCutWords(ShapedText text, float widest) {
    std::vector<Atom> atoms;
    for (auto from = text.atoms.cbegin(), to = from; from != text.atoms.cend(); from = to) {
        float word = 0;
        do word += to->blank ? 0 : to->width;
        while (!to++->breakAfter && to != text.atoms.cend());
        for (auto atom = from; atom != to; ++atom)
            if (word > widest && !atom->blank)
                AppendLetters(text, *atom, atoms);
            else
                atoms.push_back(*atom);
    }
    text.atoms = std::move(atoms);
    return text;
}

// How many lines are allowed: one more than now, if the box has room for it and the style allows
// it.
int MaxLines(const std::vector<Line>& lines, const TextStyle& style, Vector2 box, float size) {
    const int count = int(lines.size());
    const bool fits = size > 0 && float(count + 1) * size * style.lineHeight <= box.y + 0.01f;
    return fits && (style.lines <= 0 || count < style.lines) ? count + 1 : count;
}

// Lets lines end only after phrases, but anywhere inside phrases longer than this.
std::vector<Atom> WithWholePhrases(std::vector<Atom> atoms, float longest) {
    for (auto from = atoms.begin(), to = from; from != atoms.end(); from = to) {
        float phrase = 0;
        do phrase += to->blank ? 0 : to->width;
        while (!to++->wordEnds && to != atoms.end());
        if (phrase <= longest)
            for (auto atom = from; atom != to; ++atom) atom->breakAfter &= atom->wordEnds;
    }
    return atoms;
}

// Japanese lines may end after any letter, but are easier to read if they end with a phrase. If
// that takes too many lines, the longest phrases are split first.
void EndAtWords(std::vector<Atom>& atoms, std::vector<Line>& lines, float widest, int most) {
    for (float longest = widest; longest > 1; --longest) {
        std::vector<Atom> words = WithWholePhrases(atoms, longest);
        std::vector<Line> whole = BreakLines(words, 0, int(words.size()), widest);
        if (int(whole.size()) > most ||
            std::ranges::any_of(whole, [&](const Line& line) { return line.width > widest; }))
            continue;
        atoms = std::move(words);
        lines = std::move(whole);
        return;
    }
}

TextLines PlaceLines(const ShapedText& text, const TextStyle& style, Vector2 box, float size) {
    TextLines out;
    out.fontSize = size;
    std::vector<Line> lines = LinesAt(size, text, style, box);
    if (style.even && style.wrap && lines.size() > 1) {
        const float widest = box.x / size + 1e-3f;
        std::vector<Atom> atoms = text.atoms;
        EndAtWords(atoms, lines, widest, MaxLines(lines, style, box, size));
        EvenOut(atoms, lines, widest);
    }
    out.size = SizeOf(lines, style, size);
    out.lines = int(lines.size());

    const float width = std::max(box.x, out.size.x);
    const float side = style.horizontalAlign == TextAlign::Middle                         ? 0.5f
                       : (style.horizontalAlign == TextAlign::Start) == !text.rightToLeft ? 0.0f
                                                                                          : 1.0f;
    float top = out.size.y;
    for (const Line& line : lines) {
        const float height = line.scale * out.fontSize * style.lineHeight;
        const float y = top - height / 2 - line.scale * out.fontSize * baseLine;
        float x = (width - line.width * out.fontSize) * side;
        for (const int i : FromLeftToRight(text.atoms, line)) {
            const Atom& atom = text.atoms[i];
            for (int g = atom.firstGlyph; g < atom.firstGlyph + atom.glyphCount; ++g) {
                const Glyph& glyph = text.glyphs[g];
                out.glyphs.push_back({glyph.font, glyph.id, glyph.letterIndex, atom.run,
                                      out.fontSize * atom.scale, x + glyph.x * out.fontSize,
                                      y + glyph.y * out.fontSize});
            }
            x += atom.width * out.fontSize;
        }
        top -= height;
    }
    return out;
}
}  // namespace

TextLines BreakIntoLines(const ShapedText& text, const TextStyle& style, Vector2 box,
                         const ShapedText& ellipsis) {
    if (style.cutWords && box.x > 0) {
        TextStyle cut = style;
        cut.cutWords = false;
        return BreakIntoLines(WithCutWords(text, box.x / style.size), cut, box, ellipsis);
    }
    const float size = FittingSize(text, style, box);
    if (style.lines <= 0 || Fits(size, text, style, {box.x, 0}))
        return PlaceLines(text, style, box, size);
    TextStyle several = style;
    several.wrap = true;
    if (box.y > 0) box.y = std::max(box.y, style.minSize * style.lineHeight);  // room for one line
    const float less = FittingSize(text, several, box);
    if (Fits(less, text, several, box)) return PlaceLines(text, several, box, less);
    int letters = 0;
    for (int tooMany = text.letterCount; tooMany - letters > 1;) {
        const int middle = (letters + tooMany) / 2;
        (Fits(less, Shortened(text, middle, ellipsis), several, box) ? letters : tooMany) = middle;
    }
    return PlaceLines(Shortened(text, letters, ellipsis), several, box, less);
}

std::vector<int> VisualOrder(const ShapedText& text) {
    return FromLeftToRight(text.atoms, {0, int(text.atoms.size())});
}
