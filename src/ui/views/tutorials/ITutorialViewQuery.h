// What tutorials need to know about the views on the screen.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "ui/views/stack/IView.h"

// For views that aren't ready yet when they appear on top. Tutorials then wait for the event.
struct ITutorialViewReady {
    virtual ~ITutorialViewReady() = default;
    Event<> OnViewReady;
    void ViewIsReadyForTutorial() const { OnViewReady.Raise(); }
};

struct ITutorialViewQuery {
    virtual ~ITutorialViewQuery() = default;
    Event<IView*> ViewChanged;  // raised with the top view when a tutorial may start there

    virtual IView* TopView() const = 0;
    // A view's name is the name of its topmost node.
    virtual bool IsViewNameOnTop(const std::string& viewName) const = 0;
    virtual Routine WaitForStepViewToShowOnTop(std::string viewName,
                                               EnumeratorResult<Ref<IView>> view) = 0;
    // Waits for a key, a button or a touch, but ignores those in the first moment. With
    // ignoreInput, no canvas view responds to them.
    virtual Routine WaitForAnyInput(bool ignoreInput) = 0;
};
