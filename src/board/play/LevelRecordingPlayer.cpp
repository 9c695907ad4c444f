/*
 * Replays a recorded game tick by tick. The constructor takes over the board's outside switches;
 * then each resumption of Run performs the steps that are due and yields, so that the owner can
 * tick the board. playedSteps_ and currentTick_ mark the position in the recording.
 */
#include "LevelRecordingPlayer.h"

#include "IVisualsInputDataProvider.h"
#include "board/game/GameBoard.h"
#include "board/hints/IHintSystem.h"
#include "board/physics/PhysicsSystem.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/regions/ScrollingBoardSystem.h"
#include "board/systems/IBoardStability.h"
#include "foundation/time/clock.h"

LevelRecordingPlayer::LevelRecordingPlayer(GameBoard& board, LevelRecording recording,
                                           IVisualsInputDataProvider* visuals)
    : board_(board),
      recording_(std::move(recording)),
      visuals_(visuals),
      hintSystem_(board.GetSystem<IHintSystem>()) {
    // From now on, only the recording controls these. The attempt and pauses of this program don't
    // affect them. These values must be the defaults of the actions, because a recording only
    // contains changes from those.
    if (auto* const scrolling = board.GetSystem<ScrollingBoardSystem>())
        scrolling->SetRecordedSwitch(true);
    if (auto* const physics = board.GetSystem<PhysicsSystem>())
        physics->waterSpawningPaused.SetRecorded(false);
    if (auto* const puzzles = board.GetSystem<PhysicsPuzzleSystem>())
        puzzles->finger.SetRecorded({});
}

const LevelRecordingStep* LevelRecordingPlayer::NextStep() const {
    const auto remaining = RemainingSteps();
    return remaining.empty() ? nullptr : &remaining.front();
}

bool LevelRecordingPlayer::IsBoardStable() const { return board_.Stability()->IsBoardStable(); }

// Skipping would cut short a board in motion or a hint search, or pass over the time in which the
// view accepts input.
bool LevelRecordingPlayer::MaySkip() const {
    return skipEmptyPortions && IsBoardStable() && !(hintSystem_ && hintSystem_->IsSearching()) &&
           !(visuals_ && visuals_->CanAcceptInput());
}

void LevelRecordingPlayer::PlayDueSteps() {
    // Steps may share a tick. With steps at 5, 5 and 9, tick 5 plays two and leaves the third.
    while (NextStep() && NextStep()->tickCount <= currentTick_)
        logics_.PlayAction(*recording_.steps[playedSteps_++].actionData, board_, visuals_);
}

Routine LevelRecordingPlayer::Run() { return Play(this); }

Routine LevelRecordingPlayer::Play(LevelRecordingPlayer* self) {
    // Registered before the change, so the old time step also returns if the routine is ended
    // early.
    co_yield OnExit([before = frameClock.fixedStep] { frameClock.fixedStep = before; });
    frameClock.fixedStep = self->recording_.fixedTimeStep;
    for (; self->NextStep() || !self->IsBoardStable(); ++self->currentTick_) {
        // Only the counter jumps, say from 10 to 50; the board doesn't tick in between. The
        // maximum keeps it from going back.
        if (self->NextStep() && self->MaySkip())
            self->currentTick_ = std::max(self->currentTick_, self->NextStep()->tickCount);
        self->PlayDueSteps();
        // The colons are needed because the class has a NextStep of its own.
        co_yield ::NextStep;
    }
}
