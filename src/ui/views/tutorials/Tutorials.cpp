/*
 * Decides whether a tutorial may start, plays it and remembers it as the running one until it
 * ends. A view change reaches TutorialAutoInvoker, which offers the registered definitions to
 * Tutorials one by one. Tutorials asks TutorialCanRunChecker, lets the model prepare and starts a
 * fiber, on which TutorialRunner plays the steps. The runner reports a completed tutorial through
 * OnTutorialCompleted, which leads back to FinalizeRanTutorial().
 */
#include "Tutorials.h"

#include "ITutorialPersistence.h"
#include "ITutorialViewQuery.h"
#include "TutorialDefinition.h"
#include "TutorialLog.h"
#include "TutorialPersistence.h"
#include "TutorialStepContentController.h"

using ViewTutorials::TutorialDefinition, ViewTutorials::TutorialPersistBehaviour;

// ---------------------------------------------------------------- choosing a tutorial
// Must ask the condition last: CollectionEventCondition only returns true once, and
// PreGameBoosterCondition also gives the player boosters, which it would refill again and again.
bool TutorialCanRunChecker::CanRunTutorialDefinition(const TutorialDefinition& definition) {
    // The check for steps has to come first, because steps[0] is read further down.
    return !definition.steps.empty() &&
           !configuration_.Get()->IsTutorialBlacklisted(definition.name) &&
           !persistence_.HasCompletedTutorial(definition.persistId) &&
           viewQuery_.IsViewNameOnTop(definition.steps[0].viewName) &&
           DoesConditionHold(definition.tutorialConditionId);
}

bool TutorialCanRunChecker::DoesConditionHold(const std::string& id) {
    if (id.empty()) return true;
    if (ITutorialCondition* const condition = conditions_.Find(id)) return condition->CanRun();
    // insert() reports true only for a new id. Otherwise, the same warning would come back with
    // each attempt to start the tutorial.
    if (unknownConditions_.insert(id).second)
        Log::Warning(tutorialLog, "No TutorialCondition could be found for tutorialConditionId {0}",
                     id);
    return false;
}

// ---------------------------------------------------------------- playing it
Routine ViewTutorials::TutorialRunner::Run(const TutorialDefinition* definition) {
    events_.TutorialStarted.Raise(*definition);
    for (const TutorialStep& step : definition->steps) {
        events_.StepStarted.Raise(step);
        EnumeratorResult<bool> done;
        co_yield stepContent_.Run(step, done);
        // A step that ends without setting `done` cuts the tutorial short. If that happens in the
        // second of three steps, StepStarted was raised twice and StepEnded once, and the two
        // events after the loop aren't raised.
        if (!done) co_return;
        events_.StepEnded.Raise(step);
    }
    OnTutorialCompleted.Raise(*definition);
    events_.TutorialEnded.Raise(*definition);
}

Tutorials::Tutorials(const TutorialsServices& services, ViewTutorials::TutorialRunner& runner)
    : services_(services),
      runner_(runner),
      completed_(runner.OnTutorialCompleted.Connect(
          [this](const TutorialDefinition& definition) { FinalizeRanTutorial(definition); })) {}

// The first step begins inside this call.
bool Tutorials::TryToRunTutorialDefinition(const TutorialDefinition& wanted) {
    if (running_ || !services_.canRunChecker.CanRunTutorialDefinition(wanted)) return false;
    // The model gets its turn before the fiber starts, so the handlers and data that it registers
    // are there for the first step.
    if (ITutorialModel* const model = services_.models.Find(wanted.tutorialModelId))
        model->OnTutorialWillStart(services_.viewEventHandlers, services_.dataProviders);
    // Must be set before Start(). The first step already runs in there, and if the whole tutorial
    // ended at once, setting this afterwards would mark a finished tutorial as running.
    running_ = &wanted;
    fiber_.Start(Play(&wanted));
    // With OnStart, the tutorial counts as completed even if it's cut short later.
    if (wanted.persistBehaviour == TutorialPersistBehaviour::OnStart)
        services_.persistence.AddCompletedTutorial(wanted.persistId);
    return true;
}

// Resets running_ even if the tutorial was cut short, so that another one can start.
Routine Tutorials::Play(const TutorialDefinition* definition) {
    co_yield runner_.Run(*definition);
    running_ = nullptr;
}

void Tutorials::FinalizeRanTutorial(const TutorialDefinition& definition) {
    // With OnFinish, a tutorial that was cut short never gets here, so it can be offered again.
    if (definition.persistBehaviour == TutorialPersistBehaviour::OnFinish)
        services_.persistence.AddCompletedTutorial(definition.persistId);
    // Play() resets this too, but only after the runner has ended. Listeners of TutorialEnded,
    // which comes in between, already see that nothing is running.
    running_ = nullptr;
}

// ---------------------------------------------------------------- when to start one
bool TutorialsEnabledState::IsEnabled() const {
    // One blocker is enough to say no. Without blockers, tutorials are enabled.
    for (ITutorialBlocker* const blocker : blockers_)
        if (blocker->ShouldBlockTutorials()) return false;
    return true;
}

TutorialAutoInvoker::TutorialAutoInvoker(ITutorials& tutorials, const TutorialDatabase& database,
                                         ITutorialViewQuery& viewQuery,
                                         const TutorialsEnabledState& enabledState)
    : tutorials_(tutorials),
      database_(database),
      enabledState_(enabledState),
      viewChanged_(viewQuery.ViewChanged.Connect([this](IView* view) { OnViewChanged(view); })) {}

void TutorialAutoInvoker::OnViewChanged(IView* view) {
    if (!enabledState_.IsEnabled()) return;
    // A view that reports when it's ready is tried at that moment, and others at once. A null view
    // is one of the others, because dynamic_cast turns null into null.
    if (auto* const ready = dynamic_cast<ITutorialViewReady*>(view))
        viewReady_ = ready->OnViewReady.Connect([this] { TryStartTutorialOnView(); });
    else
        TryStartTutorialOnView();
}

void TutorialAutoInvoker::TryStartTutorialOnView() {
    if (tutorials_.RunningTutorial()) return;
    // The order of the database decides: the first definition that starts ends the search, so the
    // conditions of later ones aren't asked.
    for (const TutorialDefinition& definition : database_.RegisteredTutorials())
        if (tutorials_.TryToRunTutorialDefinition(definition)) return;
}
