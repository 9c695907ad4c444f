// Plays the steps of a tutorial, one after another.
#pragma once
#include <memory>
#include <vector>

class IGameBoard;
struct ITutorialVisuals;
struct TutorialStepData;

struct ITutorialRunnerListener {
    virtual ~ITutorialRunnerListener() = default;
    virtual void TutorialStarted() = 0;
    virtual void TutorialStepStarted(const TutorialStepData& step) = 0;
    virtual void TutorialEnded() = 0;
};

// Its end also ends the step that it is at.
struct ITutorialRunner {
    virtual ~ITutorialRunner() = default;
    virtual void Step() = 0;
    virtual bool IsRunning() const = 0;
};

using TutorialSteps = std::vector<std::unique_ptr<TutorialStepData>>;
using TutorialRunnerMaker = std::unique_ptr<ITutorialRunner> (*)(IGameBoard&, ITutorialVisuals&,
                                                                 ITutorialRunnerListener&,
                                                                 const TutorialSteps&);
