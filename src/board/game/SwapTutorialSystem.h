// Runs the scripted tutorial of a level in the board's ticks. There are no hints meanwhile.
#pragma once
#include "ITutorialRunner.h"
#include "board/model/IGameBoard.h"

struct TutorialDefinition;

class SwapTutorialSystem final : public ISystem, public ITickableSystem {
public:
    explicit SwapTutorialSystem(IGameBoard& gameBoard, TutorialRunnerMaker maker = nullptr)
        : gameBoard_(gameBoard), maker_(maker) {}
    ~SwapTutorialSystem() override;

    // In place of the one that runs. Without a definition, or a maker, nothing starts.
    void SetTutorial(const TutorialDefinition* definition, ITutorialVisuals& visuals);
    void Tick() override;
    bool HasActiveTutorial() const { return runner_ && runner_->IsRunning(); }

    bool enabled = true;                      // steps the tutorial, if there is one
    static inline bool globalEnabled = true;  // for developers who want to be left alone

private:
    IGameBoard& gameBoard_;
    const TutorialRunnerMaker maker_;  // null until somebody can run tutorials
    std::unique_ptr<ITutorialRunnerListener> listener_;
    std::unique_ptr<ITutorialRunner> runner_;
};
