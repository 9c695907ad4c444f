// Small helpers for the templates of minigames.
#pragma once
#include "engine/canvas/pointer.h"
#include "engine/node/node.h"

// Makes its node shrink smoothly while it's pressed.
class SimpleButtonAnimator final : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override { targetScale_ = startScale_ = Owner().scale; }
    void OnUpdate() override;
    int HandledActions() const override { return PointerAction::Down | PointerAction::Up; }
    void OnPointer(const PointerEvent& event) override;

private:
    float depressedScale_ = 0.9f, speed_ = 20;
    Vector3 startScale_{1, 1, 1}, targetScale_{1, 1, 1};
};

// Makes its node smaller on narrow screens.
class UIAspectScale final : public Component {
public:
    void OnCreated() override { Owner().scale = Owner().scale * CalculateUIScale(); }
    static float CalculateUIScale();  // from 0.65 at 4:3 or narrower to 1 at 16:9 or wider
};
