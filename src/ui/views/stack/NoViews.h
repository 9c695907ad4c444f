// Stand in until there are views.
#pragma once
#include "IViewPresentation.h"
#include "IViewStack.h"

struct NoViewStack : IViewStack {
    std::vector<Ref<IView>> ViewsFromTop() const override { return {}; }
};

struct NoViewPresentation : IViewPresentation {
    void ShowView(IView&) override {}
    void CloseAndDestroyView(IView&, Animate) override {}
    Routine WaitForAnimatingViews() override { co_return; }
};
