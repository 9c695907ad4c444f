#include "TextBackground.h"

#include "engine/draw/picture.h"
#include "foundation/records/members.h"
#include "ui/views/effects/LetterQuads.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace {
TextBackgroundLine BoundingBox(const Vertex* corners, std::size_t count) {
    TextBackgroundLine box{{corners->x, corners->y}, {corners->x, corners->y}};
    for (const Vertex* corner = corners; corner != corners + count; ++corner) {
        box.Min = {std::min(box.Min.x, corner->x), std::min(box.Min.y, corner->y)};
        box.Max = {std::max(box.Max.x, corner->x), std::max(box.Max.y, corner->y)};
    }
    return box;
}

void Widen(TextBackgroundLine& line, const TextBackgroundLine& letter) {
    line.Min = {std::min(line.Min.x, letter.Min.x), std::min(line.Min.y, letter.Min.y)};
    line.Max = {std::max(line.Max.x, letter.Max.x), std::max(line.Max.y, letter.Max.y)};
}
}  // namespace

// ---------------------------------------------------------------- a box behind each line
void TextBackground::Members(MemberList& m) {
    m("margin", margin);
    Graphic::Members(m);
}

void TextBackground::DrawContent(DrawList& list) {
    for (const auto& [height, line] : lines) {
        const Vector2 low = line.Min - margin, size = line.Max + margin - low;
        DrawFill(list, {low.x, low.y, size.x, size.y}, colour);
    }
}

void TextBackgroundCalculator::Members(MemberList& m) {
    m("lineHeight", lineHeight_, "Letters whose heights differ by less than this are in one line");
    m("textBackground", textBackground_);
}

void TextBackgroundCalculator::Modify(std::vector<Vertex>& corners) {
    if (corners.empty() || !textBackground_) return;
    const LetterQuads quads(Owner());
    std::map<int, TextBackgroundLine> lines;
    for (std::size_t i = 0; i + 4 <= corners.size(); i += 4) {
        if (quads.IsBehind(i / 4)) continue;
        const Vertex* const letter = &corners[i];
        const int height = int(floorf((letter[0].y + letter[1].y + letter[2].y + letter[3].y) / 4));
        const TextBackgroundLine box = BoundingBox(letter, 4);
        const auto line = std::ranges::find_if(
            lines, [&](const auto& one) { return std::abs(one.first - height) < lineHeight_; });
        if (line == lines.end())
            lines.emplace(height, box);
        else
            Widen(line->second, box);
    }
    textBackground_->lines = std::move(lines);
}

// ---------------------------------------------------------------- a mark at the corner
void MeshPivotAligner::Members(MemberList& m) {
    m("transformToAlign", transformToAlign_);
    m("active", Active);
}

void MeshPivotAligner::Modify(std::vector<Vertex>& corners) {
    if (corners.empty() || !Active || !transformToAlign_) return;
    const TextBackgroundLine box = BoundingBox(corners.data(), corners.size());
    transformToAlign_->SetWorldPosition(Owner().WorldMatrix()({box.Min.x, box.Max.y, 0}));
}
