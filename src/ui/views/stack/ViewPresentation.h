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
    struct Animating {
        unsigned run;
        Ref<IView> view;
        Way way;
        Fiber fiber;
    };
    const Animating* Find(const IView& view) const;
    void Start(IView& view, Way way, Routine work);
    void End(unsigned run);
    void Forget(unsigned run);
    Routine RunAndForget(Routine work, unsigned run);
    Routine Close(Ref<IView> view, Animate animate);

    ViewStack& viewStack_;
    unsigned lastRun_ = 0;
    std::vector<Animating> animating_;
};
