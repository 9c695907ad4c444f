// Runs the scripted tutorial of a level in the board's ticks. No hints are shown meanwhile.
#pragma once
#include "ITutorialRunner.h"
#include "board/systems/IGameBoard.h"

struct TutorialDefinition;

class SwapTutorialSystem final : public ISystem,
                                 public ITickableSystem,
                                 public ILevelDataLoadingSystem,
                                 public IDestructorSystem {
public:
    explicit SwapTutorialSystem(IGameBoard& gameBoard, TutorialRunnerMaker maker)
        : gameBoard_(gameBoard), maker_(maker) {}
    ~SwapTutorialSystem() override;

    void LoadLevelData(const LevelData& levelData) override;
    void OnDestroy() override { EndTutorial(); }

    // Replaces the current tutorial. Does nothing without a definition, or if globalEnabled is
    // false, unless ignoresGlobalSwitch is set.
    void SetTutorial(const TutorialDefinition* definition, ITutorialVisuals& visuals);
    void EndTutorial();  // even in the middle of a step
    void Tick() override;
    bool HasActiveTutorial() const { return runner_ && runner_->IsRunning(); }
    TutorialProgress Progress() const;  // of the active tutorial

    bool enabled = true;                      // false: the tutorial pauses
    bool ignoresGlobalSwitch = false;         // shows tutorials even if globalEnabled is false
    static inline bool globalEnabled = true;  // lets developers turn off all tutorials

private:
    IGameBoard& gameBoard_;
    const TutorialRunnerMaker maker_;
    std::string levelName_;
    std::unique_ptr<ITutorialRunnerListener> listener_;
    std::unique_ptr<ITutorialRunner> runner_;  // destroyed before its listener
};
