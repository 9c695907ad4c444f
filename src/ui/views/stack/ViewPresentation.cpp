#include "ViewPresentation.h"

#include "ViewStack.h"

#include <algorithm>

// Ends the runs one by one, because their exit handlers still use runningAnimations_.
ViewPresentation::~ViewPresentation() {
    while (!runningAnimations_.empty()) End(runningAnimations_.back().run);
}

void ViewPresentation::ShowView(IView& view) {
    Start(view, Way::In, viewStack_.PushView(view, Animate::Yes));
}

// If the view is already closing, this changes nothing, except that with Animate::No the view is
// destroyed immediately.
void ViewPresentation::CloseAndDestroyView(IView& view, Animate animate) {
    const RunningAnimation* const now = Find(view);
    if (!now || now->direction == Way::In)
        Start(view, Way::Out, Close(view, animate));
    else if (animate == Animate::No)
        End(now->run);
}

Routine ViewPresentation::WaitForAnimatingViews() {
    while (!runningAnimations_.empty()) co_yield NextStep;
}

// ---------------------------------------------------------------- runs
const ViewPresentation::RunningAnimation* ViewPresentation::Find(const IView& view) const {
    const auto found = std::ranges::find_if(runningAnimations_, [&](const RunningAnimation& one) {
        return one.view.GetEvenIfDestroyed() == &view;
    });
    return found == runningAnimations_.end() ? nullptr : &*found;
}

void ViewPresentation::Start(IView& view, Way way, Routine work) {
    if (const RunningAnimation* const before = Find(view)) End(before->run);
    const unsigned run = ++lastRun_;
    runningAnimations_.push_back({run, view, way, Fiber()});
    try {
        runningAnimations_.back().fiber.Start(RunAndForget(std::move(work), run));
    } catch (...) {
        End(run);
        throw;
    }
}

// The run stays in runningAnimations_ while its exit handlers run, because their listeners may
// close the same view again.
void ViewPresentation::End(unsigned run) {
    const auto found = std::ranges::find(runningAnimations_, run, &RunningAnimation::run);
    if (found == runningAnimations_.end()) return;
    found->fiber.Terminate();
    RemoveAnimation(run);
}

void ViewPresentation::RemoveAnimation(unsigned run) {
    const auto found = std::ranges::find(runningAnimations_, run, &RunningAnimation::run);
    if (found == runningAnimations_.end()) return;
    const RunningAnimation ended =
        std::move(*found);  // leaves the list before its fiber is destroyed
    runningAnimations_.erase(found);
}

Routine ViewPresentation::RunAndForget(Routine work, unsigned run) {
    co_yield OnExit([this, run] { RemoveAnimation(run); });
    co_yield std::move(work);
}

// However this ends, the view is taken off the stack before it's destroyed.
Routine ViewPresentation::Close(Ref<IView> view, Animate animate) {
    co_yield OnExit([this, view, layer = viewStack_.FindLayer(*view)] {
        if (layer) viewStack_.FinishPop(layer);
        if (view) view->Root().Destroy();
    });
    co_yield viewStack_.PopView(view, animate);
}
