// The writable state of an attempt, for the attempt itself and for views in which it can be
// given up.
#pragma once
#include "ILevelPlayStateReader.h"
#include "LevelPlayingContext.h"

struct IGameboardFacade;

// Adds an outcome and a count of used moves to the board's state. It keeps references to the board
// and the level, so both must outlive it.
class LevelPlayState : public ILevelPlayStateReader {
public:
    LevelPlayState(IGameboardFacade& gameboard, const ILumoraLevel& lumoraLevel,
                   LevelPlayingContext context);

    void SetState(LevelState levelEndState) { state_ = levelEndState; }
    void AddMoves(int addedMoves);
    void Pause();
    void Unpause();

    const ILumoraLevel& LumoraLevel() const override { return lumoraLevel_; }
    const LevelPlayingContext& Context() const override { return context_; }
    LevelState State() const override { return state_; }
    int MovesUsed() const override { return movesUsed_; }
    BoardState GetBoardState() const override;
    ILevelAttempt& Attempt() const override;
    IStatsTrackingSystem* StatsTrackingSystem() const override;
    int MovesLeft() const override;

private:
    void OnMovesChanged(int moves);

    IGameboardFacade& gameboard_;
    const ILumoraLevel& lumoraLevel_;
    const LevelPlayingContext context_;
    // Changes only through SetState; nothing here derives it from the board.
    LevelState state_ = LevelState::Undetermined;
    int movesUsed_ = 0, lastMovesCount_;
    // Declared last: its callback uses the counters above, so they are set up before it and
    // destroyed after it.
    Connection moves_;
};
