/*
 * Tells which view is on top, and lets routines wait for a named view or for a press.
 * TryRunTutorial() passes the current top view, or null if there is none, to the listeners of
 * ViewChanged, and that is how TutorialAutoInvoker gets to look for a tutorial.
 */
#pragma once
#include "ITutorialViewQuery.h"
#include "ITutorials.h"

struct IInputController;
struct IViewLayerQuery;
struct IViewPresentation;

class TutorialViewQuery : public ITutorialViewQuery, public ITutorialInvoker {
public:
    TutorialViewQuery(const IViewLayerQuery& views, IViewPresentation& viewPresentation,
                      IInputController& input)
        : views_(views), viewPresentation_(viewPresentation), input_(input) {}

    IView* TopView() const override;
    bool IsViewNameOnTop(const std::string& viewName) const override;
    Routine WaitForStepViewToShowOnTop(std::string viewName,
                                       EnumeratorResult<Ref<IView>> view) override;
    Routine WaitForAnyInput(bool ignoreInput) override;
    void TryRunTutorial() override { ViewChanged.Raise(TopView()); }

private:
    const IViewLayerQuery& views_;
    IViewPresentation& viewPresentation_;
    IInputController& input_;
};
