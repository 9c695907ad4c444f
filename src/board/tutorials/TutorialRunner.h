// Plays the steps of a level's tutorial in the ticks of its board.
#pragma once
#include "TutorialStage.h"
#include "foundation/fibers/fiber.h"

class TutorialRunner final : public ITutorialRunner {
public:
    TutorialRunner(IGameBoard& gameBoard, ITutorialVisuals& tutorialVisuals,
                   ITutorialRunnerListener& listener)
        : stage_(gameBoard, tutorialVisuals), listener_(listener) {}

    static std::unique_ptr<ITutorialRunner> Make(IGameBoard& gameBoard,
                                                 ITutorialVisuals& tutorialVisuals,
                                                 ITutorialRunnerListener& listener,
                                                 const TutorialSteps& steps);

    void Start(const TutorialSteps& steps);  // nothing runs before the first Step
    void Step() override;
    bool IsRunning() const override { return isRunning_; }  // until the tick after its end
    TutorialProgress Progress() const override;

private:
    static Routine Play(TutorialRunner* self, const TutorialSteps* steps);
    Routine PlayStep(const TutorialStepData& step);

    TutorialStage stage_;
    ITutorialRunnerListener& listener_;
    TutorialProgress progress_;
    bool isRunning_ = true;
    Fiber schedulerFiber_{FiberBucket::Manual};
};
