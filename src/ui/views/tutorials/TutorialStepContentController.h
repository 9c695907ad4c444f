// Plays one step: shows its content over its view, and waits until it has been done.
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

    // A step without content is passed over. One whose view goes before it is done isn't done.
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
