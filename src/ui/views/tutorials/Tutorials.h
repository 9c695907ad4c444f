// Starts tutorials on views, and plays their steps.
#pragma once
#include "ITutorials.h"
#include "TutorialRegistries.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/fibers/fiber.h"

#include <set>
#include <vector>

class TutorialDatabase;
class TutorialStepContentController;
struct ITutorialPersistence;
struct ITutorialViewQuery;
struct ViewTutorialsConfiguration;

// Keeps the getter and not the configuration, so a check that gets as far as the blacklist asks
// for it again.
class TutorialCanRunChecker {
public:
    TutorialCanRunChecker(const TutorialConditionRegistry& conditions,
                          const ITutorialPersistence& persistence,
                          const ITutorialViewQuery& viewQuery,
                          const IConfigGetter<ViewTutorialsConfiguration>& configuration)
        : conditions_(conditions),
          persistence_(persistence),
          viewQuery_(viewQuery),
          configuration_(configuration) {}

    // Checks the registered condition last, and only once for each start, because some conditions
    // prepare the tutorial when they return true.
    bool CanRunTutorialDefinition(const ViewTutorials::TutorialDefinition& definition);

private:
    // An empty id means that there's no condition, so it holds. An id that isn't registered
    // doesn't hold, which keeps its tutorial from starting.
    bool DoesConditionHold(const std::string& id);

    const TutorialConditionRegistry& conditions_;
    const ITutorialPersistence& persistence_;
    const ITutorialViewQuery& viewQuery_;
    const IConfigGetter<ViewTutorialsConfiguration>& configuration_;
    std::set<std::string> unknownConditions_;  // each is logged once
};

namespace ViewTutorials {
// Doesn't remember what it plays, and won't refuse a second run. Tutorials makes sure that there's
// one at a time.
class TutorialRunner {
public:
    TutorialRunner(TutorialStepContentController& stepContent, const ITutorialEvents& events)
        : stepContent_(stepContent), events_(events) {}

    Event<const TutorialDefinition&> OnTutorialCompleted;  // raised before TutorialEnded
    // If the view of a step closes, this ends without raising any more events.
    Routine Run(const TutorialDefinition& definition) { return Run(&definition); }

private:
    // The routine keeps only the pointer, so the definition must stay alive until the run has
    // ended.
    Routine Run(const TutorialDefinition* definition);

    TutorialStepContentController& stepContent_;
    const ITutorialEvents& events_;
};
}  // namespace ViewTutorials

// Holds references only. Tutorials copies the struct, but what it refers to must outlive
// Tutorials.
struct TutorialsServices {
    TutorialCanRunChecker& canRunChecker;
    ITutorialPersistence& persistence;
    const TutorialModelRegistry& models;
    TutorialViewEventHandlerRegistry& viewEventHandlers;
    TutorialDataProviderRegistry& dataProviders;
};

// Plays one tutorial at a time, with running_ as the lock.
class Tutorials : public ITutorials {
public:
    Tutorials(const TutorialsServices& services, ViewTutorials::TutorialRunner& runner);

    const ViewTutorials::TutorialDefinition* RunningTutorial() const override { return running_; }
    // Returns false if a tutorial is running or the checker refuses. In the first case, the
    // condition isn't asked. The address of `wanted` is kept, so don't pass a temporary.
    bool TryToRunTutorialDefinition(const ViewTutorials::TutorialDefinition& wanted) override;

private:
    Routine Play(const ViewTutorials::TutorialDefinition* definition);
    // Only called through OnTutorialCompleted, so not after a tutorial that was cut short.
    void FinalizeRanTutorial(const ViewTutorials::TutorialDefinition& definition);

    const TutorialsServices services_;
    ViewTutorials::TutorialRunner& runner_;
    // Null while nothing is running. Doesn't own the definition.
    const ViewTutorials::TutorialDefinition* running_ = nullptr;
    Connection completed_;
    // Declared last, so it's destroyed first, while the members that Play() uses still exist.
    Fiber fiber_;
};

class TutorialsEnabledState : public ITutorialBlockerRegistry {
public:
    bool IsEnabled() const;
    void RegisterTutorialBlocker(ITutorialBlocker& blocker) override {
        blockers_.push_back(&blocker);
    }

private:
    // Not owned. Blockers can't be removed, so each must live for as long as IsEnabled() is
    // called.
    std::vector<ITutorialBlocker*> blockers_;
};

// Starts the first tutorial that can run, whenever the main flow raises ViewChanged.
class TutorialAutoInvoker {
public:
    TutorialAutoInvoker(ITutorials& tutorials, const TutorialDatabase& database,
                        ITutorialViewQuery& viewQuery, const TutorialsEnabledState& enabledState);

private:
    void OnViewChanged(IView* view);
    void TryStartTutorialOnView();

    ITutorials& tutorials_;
    const TutorialDatabase& database_;
    const TutorialsEnabledState& enabledState_;
    // viewReady_ has room for one view, the latest that reports when it's ready.
    Connection viewChanged_, viewReady_;
};
