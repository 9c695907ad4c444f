/*
 * Replaces the alpha byte of a graphic's vertices, either evenly or by their place between the
 * left and right edges. The setters clamp to 0 to 1, so the fields' negative default can't come
 * from them; while it stands, Modify falls back on the initial value.
 */
#include "UIFadeWidget.h"

#include "UIHorizontalFadeCurveWidget.h"
#include "VertexColour.h"
#include "foundation/records/members.h"

#include <algorithm>

void UIBaseWidget::GetMinMax(const std::vector<Vertex>& verts, Vector2& min, Vector2& max) {
    // An empty list leaves min and max as the caller passed them.
    if (verts.empty()) return;
    min = max = {verts[0].x, verts[0].y};
    for (const Vertex& vertex : verts) {
        min = {std::min(min.x, vertex.x), std::min(min.y, vertex.y)};
        max = {std::max(max.x, vertex.x), std::max(max.y, vertex.y)};
    }
}

// ---------------------------------------------------------------- one alpha
void UIFadeWidget::Members(MemberList& m) {
    m("initialAlpha", initialAlpha_);
    m("alpha", alpha_, "For clips. If it's negative, initialAlpha is used");
}

void UIFadeWidget::SetAlpha(float alpha) { alpha_ = std::clamp(alpha, 0.0f, 1.0f); }

void UIFadeWidget::Modify(std::vector<Vertex>& corners) {
    const float alpha = alpha_ >= 0 ? alpha_ : initialAlpha_;
    for (Vertex& corner : corners) corner.colour = VertexColour::WithAlpha(corner.colour, alpha);
}

// ---------------------------------------------------------------- from left to right
void UIHorizontalFadeCurveWidget::Members(MemberList& m) {
    m("across", xPositionMultiplier_, "Alpha from the left edge (0) to the right edge (1)");
    m("alphaCurve", alphaCurve_, "Alpha of the whole graphic, by its progress");
    m("initialProgress", initialProgress_);
    m("progress", normalizedProgress_, "For clips. If it's negative, initialProgress is used");
}

void UIHorizontalFadeCurveWidget::SetNormalizedProgress(float progress) {
    normalizedProgress_ = std::clamp(progress, 0.0f, 1.0f);
}

void UIHorizontalFadeCurveWidget::Modify(std::vector<Vertex>& corners) {
    Vector2 min, max;
    GetMinMax(corners, min, max);
    const float width = max.x - min.x;
    const float progress =
        normalizedProgress_ >= 0 ? normalizedProgress_ : std::clamp(initialProgress_, 0.0f, 1.0f);
    // Progress counts twice, as a factor and as the curve's input. At progress 0.5 with a curve
    // value of 0.8, this is 0.4; a corner where the other curve gives 0.5 gets alpha 0.2.
    const float all = progress * alphaCurve_(progress);
    for (Vertex& corner : corners) {
        // Without any width, every corner counts as the left edge, which avoids a division by
        // zero.
        const float place = width > 0 ? (corner.x - min.x) / width : 0;
        corner.colour = VertexColour::WithAlpha(corner.colour, all * xPositionMultiplier_(place));
    }
}
