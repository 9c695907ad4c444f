// How whole views of the toolkit come and go. Each stands in a file of its own, for many to share:
// { world: true, ViewLayerSlideInAnimation: { mode: "up" } }
#pragma once
#include "IUIView.h"
#include "foundation/records/members.h"
#include "foundation/values/curve.h"

class UIViewLayerAnimation : public Component {
public:
    virtual Routine AnimateIn(IUIView&) { co_return; }
    virtual Routine AnimateOut(IUIView&) { co_return; }
};

// It pops up a little too large, and leaves a little smaller.
class ViewLayerScaleAnimation : public UIViewLayerAnimation {
public:
    Routine AnimateIn(IUIView& view) override;
    Routine AnimateOut(IUIView& view) override;
};

NAMED_ENUM(ViewLayerSlideSide, Up, Down, Left, Right)

// It slides in from one side of the screen, and leaves on the same one.
class ViewLayerSlideInAnimation : public UIViewLayerAnimation {
public:
    using Mode = ViewLayerSlideSide;

    void Members(MemberList& m) override;
    Routine AnimateIn(IUIView& view) override;
    Routine AnimateOut(IUIView& view) override;

    static Vector3 GetDestination(Mode mode);  // 1,000 units away

private:
    Vector3 Outside(const IUIView& view) const;

    Curve curveIn_, curveOut_;
    Mode mode_ = Mode::Up;
    Vector3 orgLocalPos_;
};
