// Plays one step: shows its content over its view, and waits until the step is completed.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

class Node;
class TutorialStepContentOverlay;
struct ITutorialViewQuery;
struct IView;
struct TutorialDataProviderRegistry;
namespace ViewTutorials {
struct TutorialStep;
}

class TutorialStepContentController {
public:
    TutorialStepContentController(ITutorialViewQuery& viewQuery,
                                  TutorialStepContentOverlay& overlay,
                                  const TutorialDataProviderRegistry& dataProviders)
        : viewQuery_(viewQuery), overlay_(overlay), dataProviders_(dataProviders) {}

    // `done` is also true if the step has no content and is skipped. It's false if the view closes
    // before the step is completed.
    Routine Run(const ViewTutorials::TutorialStep& step, EnumeratorResult<bool> done) {
        return Run(&step, std::move(done));
    }

private:
    Routine Run(const ViewTutorials::TutorialStep* step, EnumeratorResult<bool> done);
    class TutorialStepContent& Load(const ViewTutorials::TutorialStep& step, const Node& original,
                                    IView& stepView);
    void SetUp(const TutorialStepContent& content, IView& stepView) const;

    ITutorialViewQuery& viewQuery_;
    TutorialStepContentOverlay& overlay_;
    const TutorialDataProviderRegistry& dataProviders_;
};
