// Opens and closes each view on a fiber of its own.
#pragma once
#include "IViewPresentation.h"
#include "foundation/fibers/fiber.h"

#include <vector>

class ViewStack;

class ViewPresentation : public IViewPresentation {
public:
    explicit ViewPresentation(ViewStack& viewStack) : viewStack_(viewStack) {}
    ~ViewPresentation() override;

    void ShowView(IView& view) override;
    void CloseAndDestroyView(IView& view, Animate animate) override;
    Routine WaitForAnimatingViews() override;

private:
    enum class Way { In, Out };
    struct RunningAnimation {
        unsigned run;
        Ref<IView> view;
        Way direction;
        Fiber fiber;
    };
    const RunningAnimation* Find(const IView& view) const;
    void Start(IView& view, Way way, Routine work);
    void End(unsigned run);
    void RemoveAnimation(unsigned run);
    Routine RunAndForget(Routine work, unsigned run);
    Routine Close(Ref<IView> view, Animate animate);

    ViewStack& viewStack_;
    unsigned lastRun_ = 0;
    std::vector<RunningAnimation> runningAnimations_;
};
