// What can be done with a widget's mesh.
#pragma once
#include "UIWidgetModifier.h"

// Bends it up in the middle.
class UICurveModifier : public UIWidgetModifier {
public:
    void Members(MemberList& m) override;
    void Modify(MeshData& mesh) override;

    float Height() const { return height_; }
    void SetHeight(float height) { Set(height_, height); }
    float Width() const { return width_; }
    void SetWidth(float width) { Set(width_, width); }  // 0: of all of it

private:
    float height_ = 0, width_ = 0;
};

// Nothing is seen left of an edge that moves to the right.
class UIDissolveModifier : public UIWidgetModifier {
public:
    void Members(MemberList& m) override;
    void Modify(MeshData& mesh) override;

    float Progress() const { return progress_; }
    void SetProgress(float progress) { Set(progress_, progress); }
    float DissolveWidth() const { return dissolveWidth_; }
    void SetDissolveWidth(float width) { Set(dissolveWidth_, width); }  // of the edge

private:
    float progress_ = 0, dissolveWidth_ = 0.1f;
};

// Cuts it off on the right and at the top, by parts of the whole.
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

// An outline and a shadow out of copies. The alpha of a shadow counts twice.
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

// Makes it narrower below.
class UITaperModifier : public UIWidgetModifier {
public:
    void Members(MemberList& m) override;
    void Modify(MeshData& mesh) override;

    float Height() const { return height_; }
    void SetHeight(float height) { Set(height_, height); }

private:
    float height_ = 0;
};
