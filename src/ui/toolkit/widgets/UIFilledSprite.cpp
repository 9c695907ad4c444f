/*
 * Builds the quads of a partly shown sprite in units of its element, from 0 to 1 across and from
 * -1 to 0 upwards, which AddVertex scales by the size. OnFill cuts the quad straight for the
 * linear directions, has AdjustRadial cut it for a quarter turn, and otherwise goes through
 * FillHalves or FillQuarters, which give AddPart each part with its share of the fill. Positions
 * and texture coordinates are cut alike, so the picture isn't stretched.
 */
#include "UIFilledSprite.h"

#include <algorithm>
#include <cmath>

namespace {
using Points = UIFilledSprite::Points;
constexpr Points wholePart{{{0, 0}, {0, 1}, {1, 1}, {1, 0}}};

float LerpClamped(float from, float to, float part) {
    return from + (to - from) * std::clamp(part, 0.0f, 1.0f);
}
}  // namespace

void UIFilledSprite::Members(MemberList& m) {
    UISprite::Members(m);
    m("fillDirection", fillDirection_);
    m("fillAmount", fillAmount_);
    m("invert", invert_);
}

void UIFilledSprite::OnMembersRead() {
    // Values that were read haven't gone through SetFillAmount, so they're limited here.
    fillAmount_ = std::clamp(fillAmount_, 0.0f, 1.0f);
    UISprite::OnMembersRead();
}

void UIFilledSprite::SetFillAmount(float amount) {
    Change(fillAmount_, std::clamp(amount, 0.0f, 1.0f));
}

// ---------------------------------------------------------------- sweeping
void UIFilledSprite::Rotate(Points& points, int offset) {
    // For wholePart, one turn moves the sweep's centre from (1, 1) to (1, 0). Swapping x and y
    // keeps what AdjustRadial needs, that points 0 and 3 share y and points 0 and 1 share x. It
    // also mirrors the order of the points, which AddPart makes up for.
    for (; offset > 0; --offset) {
        std::ranges::rotate(points, points.end() - 1);
        for (Vector2& point : points) point = {point.y, point.x};
    }
}

// Up to 45 degrees, the sweeping edge ends at one side of the quad, and after that at the other.
bool UIFilledSprite::AdjustRadial(Points& xy, Points& uv, float fill, bool invert) {
    if (fill < 0.001f) return false;
    if (!invert && fill > 0.999f) return true;
    const float part = std::clamp(fill, 0.0f, 1.0f);
    // The angle is measured from the side between points 2 and 3. Uninverted, a fill of 0.25 gives
    // 67.5 degrees, so y is 0.41 and points 0 and 3 meet at that height. Inverted, it gives 22.5
    // degrees, and points 0 and 1 meet at an x of 0.41.
    const float angle = (invert ? part : 1 - part) * 1.5707964f;
    const float sine = sinf(angle), cosine = cosf(angle);
    const float x = cosine > sine ? sine / cosine : 1, y = sine > cosine ? cosine / sine : 1;
    for (Points* const points : {&xy, &uv}) {
        Points& p = *points;
        if (sine > cosine && !invert) p[3].y = p[0].y = LerpClamped(p[2].y, p[0].y, y);
        if (cosine > sine && invert) p[1].x = p[0].x = LerpClamped(p[2].x, p[0].x, x);
        if (invert)
            p[1].y = LerpClamped(p[2].y, p[0].y, y);
        else
            p[3].x = LerpClamped(p[2].x, p[0].x, x);
    }
    return true;
}

// ---------------------------------------------------------------- filling
void UIFilledSprite::AddVertex(MeshData& data, Vector2 place, Vector2 uv) const {
    data.AddVertex(place * Size(), uv, color_);
}

void UIFilledSprite::OnFill(MeshData& data) {
    // A sprite without a name still gets its quad.
    if (!CanBeDrawn() && !SpriteName().empty()) return;
    UpdateUVs(false);
    Vector2 low{0, -1}, high{1, 0}, from = outerUV_.Low(), to = outerUV_.High();
    if (fillDirection_ <= FillDirection::Vertical) {
        // The first two directions serve as the index of the axis.
        const int axis = int(fillDirection_);
        const float way = (to[axis] - from[axis]) * fillAmount_;
        // The visible part starts at the left or at the bottom; if inverted, at the right or at the
        // top.
        if (!invert_) {
            to[axis] = from[axis] + way;
            high[axis] = low[axis] + fillAmount_;
        } else {
            from[axis] = to[axis] - way;
            low[axis] = high[axis] - fillAmount_;
        }
    }
    Points xy{{high, {high.x, low.y}, low, {low.x, high.y}}};
    Points uv{{to, {to.x, from.y}, from, {from.x, to.y}}};
    if (fillDirection_ == FillDirection::Radial180) return FillHalves(data, xy, uv);
    if (fillDirection_ == FillDirection::Radial360) return FillQuarters(data, xy, uv);
    if (fillDirection_ == FillDirection::Radial90 && !AdjustRadial(xy, uv, fillAmount_, invert_))
        return;
    for (int i = 0; i < 4; ++i) AddVertex(data, xy[std::size_t(i)], uv[std::size_t(i)]);
}

void UIFilledSprite::FillHalves(MeshData& data, const Points& xy, const Points& uv) const {
    for (int half = 0; half < 2; ++half) {
        Points part = wholePart;
        const bool isFirst = half == 0;
        // The sweep turns around the middle of the left side. Uninverted, the lower half comes
        // first, and one turn brings its centre to its upper left corner.
        if (isFirst != invert_) Rotate(part, 1);
        for (const std::size_t i : {1, 2})
            part[i].y = isFirst != invert_ ? LerpClamped(0.5f, 1, part[i].y)
                                           : LerpClamped(1, 0.5f, part[i].y);
        // A fill amount of 0.75 gives 1.5 and then 0.5: one whole half, and one swept to its
        // middle.
        AddPart(data, xy, uv, part, 2 * fillAmount_ - float(half), isFirst);
    }
}

void UIFilledSprite::FillQuarters(MeshData& data, const Points& xy, const Points& uv) const {
    static constexpr Rect quarters[] = {
        {0.5f, 0, 0.5f, 0.5f}, {0.5f, 0.5f, 0.5f, 0.5f}, {0, 0.5f, 0.5f, 0.5f}, {0, 0, 0.5f, 0.5f}};
    for (int quarter = 0; quarter < 4; ++quarter) {
        Points part = wholePart;
        // The turns put each quarter's centre in the middle of the sprite. A fill amount of 0.6
        // gives fills of 2.4, 1.4, 0.4 and -0.6, and AdjustRadial rejects the last.
        Rotate(part, invert_ ? quarter : 3 - quarter);
        const Rect& area = quarters[invert_ ? 3 - quarter : quarter];
        for (Vector2& point : part) point = area.Low() + point * area.Size();
        AddPart(data, xy, uv, part, 4 * fillAmount_ - float(quarter), quarter % 2 == 0);
    }
}

// The points of part go from (0, 0) at the upper right corner to (1, 1) at the lower left one.
void UIFilledSprite::AddPart(MeshData& data, const Points& xy, const Points& uv, Points part,
                             float fill, bool isEven) const {
    Points texture = part;
    if (!AdjustRadial(part, texture, fill, isEven)) return;
    // Parts with an odd number of turns are mirrored, so they're read backwards to give all quads
    // the same winding.
    const bool isForwards = isEven == invert_;
    for (std::size_t i = 0; i < 4; ++i) {
        const std::size_t corner = isForwards ? i : 3 - i;
        const auto place = [](const Points& all, Vector2 at) {
            return Vector2{LerpClamped(all[0].x, all[2].x, at.x),
                           LerpClamped(all[0].y, all[2].y, at.y)};
        };
        AddVertex(data, place(xy, part[corner]), place(uv, texture[corner]));
    }
}
