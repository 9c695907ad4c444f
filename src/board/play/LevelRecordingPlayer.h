// Replays a recording on a board, each action at its tick. The owner must step Run before each tick
// of the board; after the tick, every action would be too late.
#pragma once
#include "LevelRecording.h"
#include "LevelRecordingActions.h"

#include <span>

struct IHintSystem;

class LevelRecordingPlayer {
public:
    LevelRecordingPlayer(GameBoard& board, LevelRecording recording,
                         IVisualsInputDataProvider* visuals = nullptr);

    // Ends when no action is left and the board is stable. Until then, the program's fixed time
    // step is that of the recording.
    Routine Run();

    std::span<const LevelRecordingStep> RemainingSteps() const {
        return std::span(recording_.steps).subspan(playedSteps_);
    }

    const LevelRecordingStep* NextStep() const;  // null when none is left
    int TotalSteps() const { return int(recording_.steps.size()); }
    int FirstMoveTick() const { return TotalSteps() ? recording_.steps.front().tickCount : 0; }
    int FinalTick() const { return TotalSteps() ? recording_.steps.back().tickCount : 0; }
    int CurrentTick() const { return currentTick_; }
    bool IsBoardStable() const;
    const LevelRecording& Recording() const { return recording_; }

    bool skipEmptyPortions = false;  // skips to the next action while the board is idle

private:
    static Routine Play(LevelRecordingPlayer* self);
    void PlayDueSteps();
    bool MaySkip() const;

    GameBoard& board_;
    LevelRecording recording_;
    IVisualsInputDataProvider* const visuals_;
    const IHintSystem* const hintSystem_;
    LevelRecordingActionRegistry logics_;
    std::size_t playedSteps_ = 0;
    int currentTick_ = 0;
};
