// Plays the steps of a tutorial, one after another.
#pragma once
#include <memory>
#include <string>
#include <vector>

class IGameBoard;
struct ITutorialVisuals;
struct TutorialStepData;

struct ITutorialRunnerListener {
    virtual ~ITutorialRunnerListener() = default;
    virtual void TutorialStarted() = 0;
    virtual void TutorialStepStarted(const TutorialStepData& step) = 0;
    virtual void TutorialStepSkipped(int number, const std::string& why) = 0;
    virtual void TutorialEnded() = 0;  // even if it's cut short
};

enum class TutorialAction { None, Touch, Move, ChooseBooster, PlaceBooster };

struct TutorialProgress {
    const TutorialStepData* step = nullptr;  // null before the first step, and without a tutorial
    int number = 0, count = 0;               // the first step is 1
    TutorialAction expectedAction = TutorialAction::None;  // what the player should do
};

// Destroying the runner also ends the current step.
struct ITutorialRunner {
    virtual ~ITutorialRunner() = default;
    virtual void Step() = 0;
    virtual bool IsRunning() const = 0;
    virtual TutorialProgress Progress() const { return {}; }
};

using TutorialSteps = std::vector<std::unique_ptr<TutorialStepData>>;
using TutorialRunnerMaker = std::unique_ptr<ITutorialRunner> (*)(IGameBoard&, ITutorialVisuals&,
                                                                 ITutorialRunnerListener&,
                                                                 const TutorialSteps&);
