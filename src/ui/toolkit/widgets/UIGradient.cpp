/*
 * Recolours the mesh of the widget on the same node each time OnPostFill hands it over. OnFirstRun
 * finds the widget and connects Paint. After that, a changed colour or direction marks the widget
 * as changed, so that it's filled and painted again; before that, MarkAsChanged does nothing.
 */
#include "UIGradient.h"

#include "ui/toolkit/elements/SameValue.h"

void UIGradient::Members(MemberList& m) {
    m("color1", color1_);
    m("color2", color2_);
    m("direction", direction_);
}

std::string UIGradient::FindError() const {
    return Owner().Find<UIWidget>() ? "" : "there must be a widget on the same node";
}

void UIGradient::OnFirstRun() {
    widget_ = Owner().Find<UIWidget>();
    if (!widget_) return;
    filled_ = widget_->OnPostFill.Connect([this](MeshData& mesh) { Paint(mesh); });
    MarkAsChanged();
}

void UIGradient::MarkAsChanged() {
    if (widget_) widget_->MarkAsChanged();
}

void UIGradient::Set(Colour& member, const Colour& colour) {
    if (IsSame(member, colour)) return;
    member = colour;
    MarkAsChanged();
}

void UIGradient::SetDirection(GradientDirection direction) {
    if (direction == direction_) return;
    direction_ = direction;
    MarkAsChanged();
}

// Replaces the widget's own colour.
void UIGradient::Paint(MeshData& mesh) const {
    Vector2 min, max;
    mesh.GetMinMax(min, max);
    const bool isVertical = direction_ == GradientDirection::Vertical;
    // The bool picks the axis: 0 for x, 1 for y. A mesh that is flat along it would lead to a
    // division by zero, so it keeps its colours.
    const float from = min[isVertical], length = max[isVertical] - from;
    if (length <= 0) return;
    // The vertical axis starts at the bottom, hence the swap. With y from -40 to 0, a vertex at
    // -10 gets 0.75, which is closer to color1_.
    const Colour &start = isVertical ? color2_ : color1_, &end = isVertical ? color1_ : color2_;
    for (std::size_t i = 0; i < mesh.colors.size(); ++i) {
        const float at = Vector2(mesh.verts[i])[isVertical];
        mesh.colors[i] = LerpNoClamp(start, end, std::clamp((at - from) / length, 0.0f, 1.0f));
    }
}
