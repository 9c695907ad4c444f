#include "TutorialViewQuery.h"

#include "engine/input/input.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/views/canvas/IInputController.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"

IView* TutorialViewQuery::TopView() const { return views_.TopView(); }

bool TutorialViewQuery::IsViewNameOnTop(const std::string& viewName) const {
    IView* const top = TopView();
    return top && top->Root().name == viewName;
}

// Checks again after the wait, because the view may have closed while others were animating.
Routine TutorialViewQuery::WaitForStepViewToShowOnTop(std::string viewName,
                                                      EnumeratorResult<Ref<IView>> view) {
    do {
        while (!IsViewNameOnTop(viewName)) co_yield NextStep;
        co_yield viewPresentation_.WaitForAnimatingViews();
    } while (!IsViewNameOnTop(viewName));
    view.value = *TopView();
}

// Presses only count after a moment. Otherwise, players who are still pressing what was there
// before would never read the text.
Routine TutorialViewQuery::WaitForAnyInput(bool ignoreInput) {
    constexpr float secondsToNotice = 0.75f;  // the text takes a third of this to appear
    if (ignoreInput) {
        input_.SetInputEnabled(false);
        co_yield OnExit([&views = input_] { views.SetInputEnabled(true); });
    }
    co_yield FiberHelper::Wait(secondsToNotice);
    while (!input.IsAnythingPressed()) co_yield NextStep;
    co_yield NextStep;
}
