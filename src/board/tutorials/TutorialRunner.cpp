#include "TutorialRunner.h"

#include "ITutorialStepLogic.h"
#include "board/gravity/IGravitySystem.h"
#include "board/physics/PhysicsSystem.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/systems/IBoardStability.h"
#include "board/systems/IGameBoard.h"

std::unique_ptr<ITutorialRunner> TutorialRunner::Make(IGameBoard& gameBoard,
                                                      ITutorialVisuals& tutorialVisuals,
                                                      ITutorialRunnerListener& listener,
                                                      const TutorialSteps& steps) {
    auto runner = std::make_unique<TutorialRunner>(gameBoard, tutorialVisuals, listener);
    runner->Start(steps);
    return runner;
}

void TutorialRunner::Start(const TutorialSteps& steps) {
    schedulerFiber_.Start(Play(this, &steps));
}

void TutorialRunner::Step() {
    if (schedulerFiber_.IsTerminated())
        isRunning_ = false;
    else
        schedulerFiber_.Step();
}

TutorialProgress TutorialRunner::Progress() const {
    TutorialProgress progress = progress_;
    progress.expectedAction = stage_.ExpectedAction();
    return progress;
}

// Between a fall and the match that follows, only the board's stability shows that there is more to
// come. After the last step, the player needn't wait for flowing water.
static Routine WaitForStableBoard(TutorialStage* stage, bool isLast = false) {
    IGameBoard& board = stage->board;
    const auto* const puzzles = board.GetSystem<PhysicsPuzzleSystem>();
    // Lets the player finish turning a drum.
    while (puzzles && puzzles->finger.Get()) co_yield NextStep;
    stage->CloseInput();
    co_yield stage->RestoreInputOnExit();
    const auto* const gravity = board.GetSystem<IGravitySystem>();
    const auto* const water = isLast ? board.GetSystem<PhysicsSystem>() : nullptr;
    while (board.IsLogicRunning() || gravity->AnyFalling() ||
           !(board.Stability()->IsBoardStable() || (water && water->IsBusy())))
        co_yield NextStep;
}

Routine TutorialRunner::Play(TutorialRunner* self, const TutorialSteps* steps) {
    co_yield OnExit([self] { self->listener_.TutorialEnded(); });
    self->progress_.count = int(steps->size());
    self->listener_.TutorialStarted();
    co_yield WaitForStableBoard(&self->stage_);
    for (const auto& step : *steps) {
        self->progress_.step = step.get();
        ++self->progress_.number;
        self->listener_.TutorialStepStarted(*step);
        if (Routine playing = self->PlayStep(*step)) co_yield std::move(playing);
        co_yield WaitForStableBoard(&self->stage_, step == steps->back());
    }
    co_yield NextStep;
}

Routine TutorialRunner::PlayStep(const TutorialStepData& step) {
    const ITutorialStepLogic* const logic = TutorialStepLogicRegistry::GetLogic(step);
    if (!logic) return {};
    std::string why = logic->FindStepProblem(step, stage_.board);
    if (why.empty() && !logic->OnlyNeedsTouch() && stage_.IsLevelOver()) why = "the level is over";
    if (why.empty()) return logic->Run(step, stage_);
    listener_.TutorialStepSkipped(progress_.number, why);
    return {};
}
