// What tutorials ask of the views on the screen.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "ui/views/stack/IView.h"

// A view that isn't ready as soon as it is on top may implement it. Tutorials then wait for the
// event.
struct ITutorialViewReady {
    virtual ~ITutorialViewReady() = default;
    Event<> OnViewReady;
    void ViewIsReadyForTutorial() const { OnViewReady.Raise(); }
};

struct ITutorialViewQuery {
    virtual ~ITutorialViewQuery() = default;
    Event<IView*> ViewChanged;  // it is time to look for a tutorial for this one, the top view

    virtual IView* TopView() const = 0;
    // Views are known by the names of their topmost nodes.
    virtual bool IsViewNameOnTop(const std::string& viewName) const = 0;
    virtual Routine WaitForStepViewToShowOnTop(std::string viewName,
                                               EnumeratorResult<Ref<IView>> view) = 0;
    // Until a key, a button or a finger goes down. No view gets it when they shall ignore input.
    virtual Routine WaitForAnyInput(bool ignoreInput) = 0;
};
