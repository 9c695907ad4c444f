// Animations that open and close whole toolkit views. Each is in a file of its own, so that many
// views can share it: { world: true, ViewLayerSlideInAnimation: { mode: "up" } }
#pragma once
#include "IUIView.h"
#include "foundation/records/members.h"
#include "foundation/values/curve.h"

class UIViewLayerAnimation : public Component {
public:
    virtual Routine AnimateIn(IUIView&) { co_return; }
    virtual Routine AnimateOut(IUIView&) { co_return; }
};

// Shrinks the view from slightly too large when it opens, and slightly further when it closes.
class ViewLayerScaleAnimation : public UIViewLayerAnimation {
public:
    Routine AnimateIn(IUIView& view) override;
    Routine AnimateOut(IUIView& view) override;
};

NAMED_ENUM(ViewLayerSlideSide, Up, Down, Left, Right)

// The view slides in from one side of the screen, and leaves to the same side.
class ViewLayerSlideInAnimation : public UIViewLayerAnimation {
public:
    using Mode = ViewLayerSlideSide;

    void Members(MemberList& m) override;
    Routine AnimateIn(IUIView& view) override;
    Routine AnimateOut(IUIView& view) override;

    static Vector3 GetDestination(Mode mode);  // 1,000 units away

private:
    Vector3 OffscreenPosition(const IUIView& view) const;

    Curve curveIn_, curveOut_;
    Mode mode_ = Mode::Up;
    Vector3 orgLocalPos_;
};
