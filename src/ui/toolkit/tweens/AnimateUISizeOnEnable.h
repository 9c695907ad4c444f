// Animates the size of an element when the component is enabled.
#pragma once
#include "AnimateBase.h"
#include "ui/toolkit/elements/UIElement.h"

class AnimateUISizeOnEnable : public AnimateBase<Vector2> {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnDisabled() override { fiber_.Terminate(); }
    Routine Play(Vector2) override;

    Ref<UIElement> uiElement;
    Vector2 startSize, endSize;

private:
    Fiber fiber_;
};
