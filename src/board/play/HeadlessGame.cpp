/*
 * Drives a board by hand, in place of the program's main loop. Run steps a routine and ticks the
 * board in turn until the routine ends, and after every ticksPerFrame ticks RunFrame steps the
 * program's fibers and the level attempt. The outcome only becomes known in such a frame.
 */
#include "HeadlessGame.h"

#include "board/game/RuntimeGameBoardFactory.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/threads/main_thread.h"
#include "foundation/time/clock.h"

HeadlessGame::HeadlessGame(std::unique_ptr<GameboardFacade> facade, int ticksPerFrame)
    : PlayedGame(*facade),
      ownedFacade_(std::move(facade)),
      movesGranted_(Board().MovesTracker().MovesGranted.Connect([this](int) {
          // Extra moves after a loss start a new attempt on the same board. A level that was won
          // stays won.
          if (Outcome() && *Outcome() != BoardState::CompletedGoals) RunAttempt();
      })) {
    this->ticksPerFrame = ticksPerFrame;
    RunAttempt();
}

void HeadlessGame::RunAttempt() {
    attempt_.Start(ownedFacade_->LevelAttempt().RunAttempt(outcome_));
}

std::optional<BoardState> HeadlessGame::Outcome() const {
    // outcome_ may still hold the value of an earlier attempt, so it counts only once the fiber
    // has ended.
    if (!attempt_.IsTerminated()) return {};
    return outcome_.value;
}

// ---------------------------------------------------------------- time
void HeadlessGame::RunFrame() {
    // The frame lasts as long as its ticks. With 4 ticks per frame, a run of 6 ticks has a frame
    // of 4 steps and a closing one of 2.
    const FixedStepScope frame(frameClock.fixedStep * float(ticksInFrame_));
    ticksInFrame_ = 0;
    FiberCtrl::Step();
    attempt_.Step();
}

bool HeadlessGame::IsDecided() {
    // Ticks alone don't advance the attempt, so a frame must run before asking.
    RunFrame();
    return Outcome().has_value();
}

void HeadlessGame::Tick() {
    TickOnce(Board());
    if (++ticksInFrame_ >= ticksPerFrame) RunFrame();
}

void HeadlessGame::Run(Routine routine) {
    Fiber fiber(std::move(routine), FiberBucket::Manual);
    while (!MainThread::shouldQuit && fiber.Step()) Tick();
    RunFrame();  // shows the settled board to code that only checks once a frame
}

Routine HeadlessGame::RunOnBoard(Routine routine) {
    Run(std::move(routine));
    while (MainThread::shouldQuit) co_yield NextStep;  // quitting: don't report half a game
}

bool HeadlessGame::Settle(int mostTicks) {
    EnumeratorResult<bool> settled;
    Run(PlayedGame::Settle(settled, mostTicks));
    return settled;
}

std::expected<void, std::string> HeadlessGame::Play(std::vector<MoveLine> lines) {
    EnumeratorResult<std::string> problem;
    Run(PlayedGame::Play(std::move(lines), problem));
    if (problem.value.empty()) return {};
    return std::unexpected(problem.value);
}

bool HeadlessGame::Replay(LevelRecording recording, Pauses pauses) {
    EnumeratorResult<bool> ended;
    Run(PlayedGame::Replay(std::move(recording), pauses, ended));
    return ended;
}
