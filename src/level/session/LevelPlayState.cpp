/*
 * Follows the board's move counter and derives from it how many moves have been used. Changes
 * arrive through the MovesChanged connection, update the counters and are passed on to this
 * object's own listeners. Other calls go straight to the board.
 */
#include "LevelPlayState.h"

#include "board/play/IGameboardFacade.h"
#include "board/systems/IStatsTrackingSystem.h"

LevelPlayState::LevelPlayState(IGameboardFacade& gameboard, const ILumoraLevel& lumoraLevel,
                               LevelPlayingContext context)
    : gameboard_(gameboard),
      lumoraLevel_(lumoraLevel),
      context_(std::move(context)),
      lastMovesCount_(gameboard.GetMovesLeft()),
      moves_(gameboard.MovesChanged.Connect([this](int moves) { OnMovesChanged(moves); })) {}

void LevelPlayState::OnMovesChanged(int moves) {
    // Only a drop counts: 20 to 18 is one use, a rise to 23 is none.
    if (moves < lastMovesCount_) ++movesUsed_;
    lastMovesCount_ = moves;
    // Raised last, so that listeners already see the new MovesUsed.
    MovesChanged.Raise(moves);
}

void LevelPlayState::AddMoves(int addedMoves) { gameboard_.AddMoves(addedMoves); }
void LevelPlayState::Pause() { gameboard_.Pause(); }
void LevelPlayState::Unpause() { gameboard_.Unpause(); }

BoardState LevelPlayState::GetBoardState() const { return gameboard_.GetState(); }
ILevelAttempt& LevelPlayState::Attempt() const { return gameboard_.LevelAttempt(); }
int LevelPlayState::MovesLeft() const { return gameboard_.GetMovesLeft(); }

IStatsTrackingSystem* LevelPlayState::StatsTrackingSystem() const {
    return gameboard_.GetSystem<IStatsTrackingSystem>();
}
