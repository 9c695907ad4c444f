// Fade out a label or a sprite, when StartFadeout is called from code or as an action. Calls during
// a fade are ignored.
#pragma once
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/toolkit/widgets/UISprite.h"

class FadeOutBase : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnDisabled() override { fiber_.Terminate(); }

    void StartFadeout();
    float FloatInterpolation(float from, float to, float t) const;

    float duration = 0;  // seconds
    Curve alphaCurve;    // 0: unchanged, 1: invisible

protected:
    virtual UIWidget* Target() const = 0;

private:
    Routine FadeOut(Ref<UIWidget> widget);
    Fiber fiber_;
};

struct AnimateLabelFadeOut : FadeOutBase {
    void Members(MemberList& m) override;
    Ref<UILabel> label;

protected:
    UIWidget* Target() const override { return label.Get(); }
};

struct AnimateSpriteFadeOut : FadeOutBase {
    void Members(MemberList& m) override;
    Ref<UISprite> sprite;

protected:
    UIWidget* Target() const override { return sprite.Get(); }
};
