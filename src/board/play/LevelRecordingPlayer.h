// Does to a board what a recording says, each action at its tick. Its owner steps Run before each
// tick of the board: after it, every action would come too late.
#pragma once
#include "LevelRecording.h"
#include "LevelRecordingActions.h"

#include <span>

struct IHintSystem;

class LevelRecordingPlayer {
public:
    LevelRecordingPlayer(GameBoard& board, LevelRecording recording,
                         IVisualsInputDataProvider* visuals = nullptr);

    // Ends when nothing is left to do and the board has settled. The program's fixed steps are as
    // long as the recording's meanwhile.
    Routine Run();

    std::span<const LevelRecordingStep> RemainingSteps() const {
        return std::span(recording_.steps).subspan(played_);
    }

    const LevelRecordingStep* NextStep() const;  // null when none is left
    int TotalSteps() const { return int(recording_.steps.size()); }
    int FirstMoveTick() const { return TotalSteps() ? recording_.steps.front().tickCount : 0; }
    int FinalTick() const { return TotalSteps() ? recording_.steps.back().tickCount : 0; }
    int CurrentTick() const { return currentTick_; }
    bool IsBoardStable() const;
    const LevelRecording& Recording() const { return recording_; }

    bool skipEmptyPortions = false;  // goes to the next action when the board has come to rest

private:
    static Routine Play(LevelRecordingPlayer* self);
    void PlayDueSteps();
    bool MaySkip() const;

    GameBoard& board_;
    LevelRecording recording_;
    IVisualsInputDataProvider* const visuals_;
    const IHintSystem* const hintSystem_;
    LevelRecordingActionRegistry logics_;
    std::size_t played_ = 0;
    int currentTick_ = 0;
};
