#include "text.h"

#include "engine/node/node.h"
#include "foundation/records/members.h"

void Text::Members(MemberList& m) {
    m("text", text_);
    m("size", style_.size);
    m("smallest", style_.minSize, "The smallest size it may shrink to; 0: it never shrinks");
    m("heavy", style_.boldness);
    m("lineHeight", style_.lineHeight);
    m("wrap", style_.wrap);
    m("lines", style_.lines, "The most lines at its smallest size; a longer text ends with …");
    m("cutWords", style_.cutWords,
      "Breaks words that are too wide for a line, such as long names of players");
    m("across", style_.horizontalAlign);
    m("down", style_.verticalAlign);
    m("outline", style_.outline);
    m("outlineColour", style_.outlineColour);
    m("shadow", style_.shadow);
    m("shadowColour", style_.shadowColour);
    Graphic::Members(m);
}

void Text::OnMembersRead() {
    style_.colour = colour;
    drawn_ = {};
    Owner().LayoutChanged();
}

void Text::Set(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    Owner().LayoutChanged();
}

void Text::SetStyle(const TextStyle& style) {
    style_ = style;
    colour = style.colour;
    OnMembersRead();
}

std::shared_ptr<const TypesetText> Text::In(Vector2 box) const {
    Typesetter* const typesetter = Typesetter::Current();
    return typesetter ? typesetter->Set(text_, style_, box) : nullptr;
}

std::shared_ptr<const TypesetText> Text::GetLaidOutText() const { return In(Area().Size()); }

// If the text can wrap or shrink, a row may squeeze it. If it wraps, its height depends on the
// width that the layout has given it.
Sizes Text::Measure(int axis) {
    if (text_.empty()) return {0, axis ? style_.size * style_.lineHeight : 0, 0};
    const auto natural = In(axis && style_.wrap ? Vector2{Layout::Size(Owner(), 0), 0} : Vector2{});
    if (!natural) return {};
    const Vector2 size = natural->Size();
    if (axis) return {size.y, size.y, 0};
    const float least = style_.wrap          ? 0
                        : style_.minSize > 0 ? size.x * style_.minSize / style_.size
                                             : size.x;
    return {least, size.x, 0};
}

void Text::DrawContent(DrawList& list) {
    const Rect area = Area();
    if (text_.empty() || !list.Sees(area)) return;
    const auto lines = In(area.Size());
    if (!lines) return;

    style_.colour = colour;
    const PixelGrid grid = list.Grid();
    const Vector2 origin = grid.origin / grid.pixelsPerUnit;  // aligns letters with screen pixels
    const float free = area.height - lines->Size().y;
    const float low = area.y + free * (style_.verticalAlign == TextAlign::Start ? 1
                                       : style_.verticalAlign == TextAlign::End ? 0
                                                                                : 0.5f);
    // Text that is too wide sticks out on both sides.
    const float left = area.x + std::min(0.0f, area.width - lines->Size().x) / 2;
    const TextPlace place{origin + Vector2{left, low}, grid.pixelsPerUnit, grid.upright,
                          visibleLetters};

    Typesetter& typesetter = *Typesetter::Current();
    if (drawn_.lines != lines || drawn_.place != place ||
        drawn_.generation != typesetter.Generation() || drawn_.colour != colour) {
        drawn_ = {lines, place, colour, typesetter.Generation(), {}};
        TextStyle style = style_;  // the outline and the shadow fade with the letters
        style.outlineColour.a *= colour.a;
        style.shadowColour.a *= colour.a;
        typesetter.AppendQuads(*lines, style, place, drawn_.letters);
    }
    for (const LetterQuad& letter : drawn_.letters) {
        const Rect& a = letter.area;
        list.Quad({a.x - origin.x, a.y - origin.y, a.width, a.height}, letter.part, letter.page,
                  letter.colour);
    }
}
