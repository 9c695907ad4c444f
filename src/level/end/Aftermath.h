// The celebration after a win: the moves that are left become power pieces, all power pieces on the
// board go off, and each brings a coin.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

class Piece;
class VisualPiece;
struct IAftermathWidgetComponent;
struct IGameboardFacade;
struct ILevelAttemptViewController;
struct IMovesWidgetComponent;
struct IPowerPieceUtility;
struct IRandom;
template <class T> class Ref;

class Aftermath {
public:
    Aftermath(IGameboardFacade& gameboard, ILevelAttemptViewController& viewController);
    ~Aftermath();

    // Call this first. It chooses the pieces, and so decides what is paid if the player skips the
    // rest.
    void PrecalculatePiecesToSpawn();
    // The coin counter starts at `initialRewardAmount`, which the level itself has paid.
    Routine Run(int initialRewardAmount);
    int FinalCoinReward() const;

private:
    int CalculateNumberOfPowerPiecesOnBoard() const;
    Routine ThrowPieces(IMovesWidgetComponent* moves);
    Routine PlacePowerPiece(IMovesWidgetComponent* moves, std::string id, float delay);
    void ListenToBoard(IAftermathWidgetComponent& widget);
    void CountHit(const Piece& piece, IAftermathWidgetComponent& widget);

    IGameboardFacade& gameboard_;
    ILevelAttemptViewController& viewController_;
    const std::unique_ptr<IRandom> random_;
    IPowerPieceUtility* const utility_;  // null if the board has none
    std::vector<std::string> aftermathPowerPieces_;
    int initialRewardedCoins_ = 0, currentRewardedCoins_ = 0;
    int rewardPowerPieceCount_ = 0;  // this many more hits are paid for
    std::map<const Piece*, Ref<VisualPiece>> powerPiecePositions_;
    Connection pieceCreated_, pieceHit_;
};
