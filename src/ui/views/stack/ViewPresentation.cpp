#include "ViewPresentation.h"

#include "ViewStack.h"

#include <algorithm>

// Ends the runs one by one, because their exit handlers still use animating_.
ViewPresentation::~ViewPresentation() {
    while (!animating_.empty()) End(animating_.back().run);
}

void ViewPresentation::ShowView(IView& view) {
    Start(view, Way::In, viewStack_.PushView(view, Animate::Yes));
}

// If the view is already closing, this changes nothing, except that with Animate::No the view is
// destroyed immediately.
void ViewPresentation::CloseAndDestroyView(IView& view, Animate animate) {
    const Animating* const now = Find(view);
    if (!now || now->way == Way::In)
        Start(view, Way::Out, Close(view, animate));
    else if (animate == Animate::No)
        End(now->run);
}

Routine ViewPresentation::WaitForAnimatingViews() {
    while (!animating_.empty()) co_yield NextStep;
}

// ---------------------------------------------------------------- runs
const ViewPresentation::Animating* ViewPresentation::Find(const IView& view) const {
    const auto found = std::ranges::find_if(
        animating_, [&](const Animating& one) { return one.view.Remains() == &view; });
    return found == animating_.end() ? nullptr : &*found;
}

void ViewPresentation::Start(IView& view, Way way, Routine work) {
    if (const Animating* const before = Find(view)) End(before->run);
    const unsigned run = ++lastRun_;
    animating_.push_back({run, view, way, Fiber()});
    try {
        animating_.back().fiber.Start(RunAndForget(std::move(work), run));
    } catch (...) {
        End(run);
        throw;
    }
}

// The run stays in animating_ while its exit handlers run, because their listeners may close the
// same view again.
void ViewPresentation::End(unsigned run) {
    const auto found = std::ranges::find(animating_, run, &Animating::run);
    if (found == animating_.end()) return;
    found->fiber.Terminate();
    Forget(run);
}

void ViewPresentation::Forget(unsigned run) {
    const auto found = std::ranges::find(animating_, run, &Animating::run);
    if (found == animating_.end()) return;
    const Animating ended = std::move(*found);  // leaves the list before its fiber is destroyed
    animating_.erase(found);
}

Routine ViewPresentation::RunAndForget(Routine work, unsigned run) {
    co_yield OnExit([this, run] { Forget(run); });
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
