// A tooltip that pops open, and closes with the next touch.
#pragma once
#include "ISimpleTooltipWidget.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class SimpleTooltipWidget : public Component, public ISimpleTooltipWidget {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "Show" and "Hide"
    void OnCreated() override { activablePivot_->SetActive(false); }
    void OnUpdate() override;
    void OnDestroyed() override { fiber_.Terminate(); }

    Node& ContentRoot() override { return *contentRoot_; }
    void Show() override;
    void Hide() override;

private:
    Routine RunShow();
    Routine RunHide();
    Routine Scale(const Curve& curve) const;

    Ref<Node> activablePivot_, scalePivot_, contentRoot_;
    Curve scaleCurveIn_, scaleCurveOut_;
    bool tooltipOpen_ = false;  // false until it has fully opened, true until it has fully closed
    Fiber fiber_;
};
