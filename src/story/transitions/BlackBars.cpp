#include "BlackBars.h"

#include "ui/views/stack/IViewStack.h"

Routine BlackBarsController::SetBars(bool show, Animate animate) {
    while (isAnimatingView_) co_yield NextStep;
    isAnimatingView_ = true;
    co_yield OnExit([this] { isAnimatingView_ = false; });
    if (show == bool(viewInstance_)) co_return;
    if (show) {
        viewInstance_ = CreateView<BlackBarsView>("BlackBars/BlackBarsView");
        co_yield viewStack_.InsertViewAtBottom(Ref<IView>(viewInstance_), animate);
    } else {
        const Ref<BlackBarsView> view = viewInstance_;
        co_yield viewStack_.PopView(Ref<IView>(view), animate);
        if (view) view->Root().Destroy();
    }
}

void BlackBarsController::Cleanup() {
    if (!viewInstance_) return;
    viewStack_.RemoveView(*viewInstance_);
    viewInstance_->Root().Destroy();
}

// ---------------------------------------------------------------- in scenes
void BlackBarsActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("sb", Show);
    m("a", Animated);
}

// Whether this action has shown the bars. If not, Cleanup leaves them alone.
struct BarsShownFlag {
    bool value = false;
};

Routine BlackBarsActionLogic::Run(const BlackBarsActionData& data, ActionRun& run) {
    run.State<BarsShownFlag>().value = data.Show;
    return controller_.SetBars(data.Show, Animate(data.Animated));
}

void BlackBarsActionLogic::Cleanup(const BlackBarsActionData&, ActionRun& run) {
    if (run.State<BarsShownFlag>().value) controller_.Cleanup();
}
