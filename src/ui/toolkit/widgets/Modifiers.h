// Effects that change the mesh of the widget on their node.
#pragma once
#include "UIWidgetModifier.h"

// Bends the widget upwards in the middle.
class UICurveModifier : public UIWidgetModifier {
public:
    void Members(MemberList& m) override;
    void Modify(MeshData& mesh) override;

    float Height() const { return height_; }
    void SetHeight(float height) { Set(height_, height); }
    float Width() const { return width_; }
    void SetWidth(float width) { Set(width_, width); }  // 0: the full width

private:
    float height_ = 0, width_ = 0;
};

// Hides everything to the left of an edge that moves to the right.
class UIDissolveModifier : public UIWidgetModifier {
public:
    void Members(MemberList& m) override;
    void Modify(MeshData& mesh) override;

    float Progress() const { return progress_; }
    void SetProgress(float progress) { Set(progress_, progress); }
    float DissolveWidth() const { return dissolveWidth_; }
    void SetDissolveWidth(float width) { Set(dissolveWidth_, width); }  // of the soft edge

private:
    float progress_ = 0, dissolveWidth_ = 0.1f;
};

// Cuts the widget off on the right and at the top. The amounts are the fractions that stay visible.
class UIFillModifier : public UIWidgetModifier {
public:
    void Members(MemberList& m) override;
    void Modify(MeshData& mesh) override;

    float FillAmount() const { return fillAmount_; }
    void SetFillAmount(float amount) { Set(fillAmount_, amount); }
    float FillAmountVertical() const { return fillAmountVertical_; }
    void SetFillAmountVertical(float amount) { Set(fillAmountVertical_, amount); }

private:
    float fillAmount_ = 1, fillAmountVertical_ = 1;
};

// Adds an outline and a shadow, made of copies. The alpha of both is applied twice.
class UIShadowModifier : public UIWidgetModifier {
public:
    void Members(MemberList& m) override;
    void Modify(MeshData& mesh) override;

    Vector2 Shadow() const { return shadow_; }
    void SetShadow(Vector2 shadow) { Set(shadow_, shadow); }  // to the right and down
    float Stroke() const { return stroke_; }
    void SetStroke(float stroke) { Set(stroke_, stroke); }
    const Colour& StrokeColor() const { return strokeColor_; }
    void SetStrokeColor(const Colour& color) { Set(strokeColor_, color); }
    const Colour& ShadowColor() const { return shadowColor_; }
    void SetShadowColor(const Colour& color) { Set(shadowColor_, color); }
    bool ShadowEnabled() const;
    bool StrokeEnabled() const;

private:
    Vector2 shadow_{6, 6};
    float stroke_ = 6;
    Colour strokeColor_{0, 0, 0, 1}, shadowColor_{0, 0, 0, 0.5f};
};

// Makes the widget narrower at the bottom.
class UITaperModifier : public UIWidgetModifier {
public:
    void Members(MemberList& m) override;
    void Modify(MeshData& mesh) override;

    float Height() const { return height_; }
    void SetHeight(float height) { Set(height_, height); }

private:
    float height_ = 0;
};
