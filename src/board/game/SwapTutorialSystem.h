// Runs the scripted tutorial of a level in the board's ticks. There are no hints meanwhile.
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

    // In place of the one that runs. Without a definition nothing starts.
    void SetTutorial(const TutorialDefinition* definition, ITutorialVisuals& visuals);
    void EndTutorial();  // in the middle of a step, if need be
    void Tick() override;
    bool HasActiveTutorial() const { return runner_ && runner_->IsRunning(); }
    TutorialProgress Progress() const;  // of the active tutorial

    bool enabled = true;                      // steps the tutorial, if there is one
    bool ignoresGlobalSwitch = false;         // somebody wants to see it on this board
    static inline bool globalEnabled = true;  // for developers who want to be left alone

private:
    IGameBoard& gameBoard_;
    const TutorialRunnerMaker maker_;
    std::string levelName_;
    std::unique_ptr<ITutorialRunnerListener> listener_;
    std::unique_ptr<ITutorialRunner> runner_;  // goes before its listener
};
