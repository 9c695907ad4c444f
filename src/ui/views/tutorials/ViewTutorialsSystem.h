// Tutorials on views, with everything that they need.
#pragma once
#include "TutorialAnalytics.h"
#include "TutorialDefinition.h"
#include "TutorialPersistence.h"
#include "TutorialStepContentController.h"
#include "TutorialStepElements.h"
#include "TutorialViewQuery.h"
#include "Tutorials.h"

struct IViewStack;

// Stops a tutorial from starting, but leaves it in the list.
struct TutorialDisableCondition : ITutorialCondition {
    // A definition that has this text as its tutorialConditionId never passes the checker while
    // the condition is registered.
    std::string_view Id() const override { return "ViewTutorials/DisableTutorial"; }
    bool CanRun() override { return false; }
};

// The members are built in the order of their declaration, whatever the order in the constructor's
// list, so each stands below the members that it's given. Before moving one, check which others it
// takes.
class ViewTutorialsSystem {
public:
    ViewTutorialsSystem(IViewPresentation& viewPresentation, IViewStack& viewStack,
                        IInputController& input, IAnalytics& analytics, IUserSettings& userSettings,
                        IUserSettingsGetter<TutorialPersistableState>& state,
                        IConfigGetter<ViewTutorialsConfiguration>& configuration);

    ITutorialEvents events;
    TutorialConditionRegistry conditions;
    TutorialModelRegistry models;
    TutorialViewEventHandlerRegistry viewEventHandlers;
    TutorialDataProviderRegistry dataProviders;
    // Code outside registers its blockers here, and autoInvoker_ asks it at each view change.
    TutorialsEnabledState enabledState;
    TutorialDatabase database;
    TutorialViewQuery viewQuery;
    TutorialPersistence persistence;

private:
    TutorialDisableCondition disableCondition_;
    DefaultTutorialModel defaultModel_;
    TutorialAnalyticsReporter analyticsReporter_;
    TutorialViewEvents viewEvents_;
    TutorialStepContentOverlay overlay_;
    TutorialElementHighlightLifecycleHandler highlightHandler_{overlay_};
    TutorialStepContentController stepContent_{viewQuery, overlay_, dataProviders};
    ViewTutorials::TutorialRunner runner_{stepContent_, events};
    TutorialCanRunChecker canRunChecker_;

public:
    // Public, but declared down here because it needs the private members above.
    Tutorials tutorials{{canRunChecker_, persistence, models, viewEventHandlers, dataProviders},
                        runner_};

private:
    // Stays last. It listens to viewQuery and starts tutorials, so it has to be destroyed before
    // the parts that it uses.
    TutorialAutoInvoker autoInvoker_{tutorials, database, viewQuery, enabledState};
};
