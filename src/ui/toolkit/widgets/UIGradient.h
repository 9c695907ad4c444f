// Gives the widget on its node a gradient between two colours: from the left, or from the top.
#pragma once
#include "UIWidgetModifier.h"

NAMED_ENUM(UIGradientDirection, Vertical, Horizontal)

class UIGradient : public Component, public ICheckedContent {
public:
    using GradientDirection = UIGradientDirection;

    void Members(MemberList& m) override;
    void OnMembersRead() override { MarkAsChanged(); }
    void OnFirstRun() override;
    std::string FindError() const override;

    const Colour& Color1() const { return color1_; }
    void SetColor1(const Colour& color) { Set(color1_, color); }
    const Colour& Color2() const { return color2_; }
    void SetColor2(const Colour& color) { Set(color2_, color); }
    GradientDirection Direction() const { return direction_; }
    void SetDirection(GradientDirection direction);

private:
    void Set(Colour& member, const Colour& colour);
    void MarkAsChanged();
    void Paint(MeshData& mesh) const;

    Ref<UIWidget> widget_;  // null before the first run
    Colour color1_, color2_;
    GradientDirection direction_ = GradientDirection::Vertical;
    Connection filled_;
};
