// Frames a scene with bars at the top and at the bottom, below all other views.
#pragma once
#include "story/actions/ActionLogic.h"
#include "ui/views/stack/GenericView.h"

struct IViewStack;

class BlackBarsView : public GenericView {};

// There is only one pair of bars, which all scenes share.
class BlackBarsController {
public:
    explicit BlackBarsController(IViewStack& viewStack) : viewStack_(viewStack) {}

    Routine SetBars(bool show, Animate animate);
    void Cleanup();  // removes the bars at once

private:
    IViewStack& viewStack_;
    Ref<BlackBarsView> viewInstance_;
    bool isAnimatingView_ = false;
};

struct BlackBarsActionData : ParallelActionData {
    bool Show = true, Animated = true;
    void Members(MemberList& m) override;
};

class BlackBarsActionLogic final : public ActionLogic<BlackBarsActionData> {
public:
    explicit BlackBarsActionLogic(BlackBarsController& controller) : controller_(controller) {}
    Routine Run(const BlackBarsActionData& data, ActionRun& run) override;
    void Cleanup(const BlackBarsActionData& data, ActionRun& run) override;

private:
    BlackBarsController& controller_;
};
