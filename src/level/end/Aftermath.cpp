/*
 * Throws a power piece for each move left, detonates power pieces until none is left to set off,
 * and counts coins for the hits. PrecalculatePiecesToSpawn must run first, because Run throws the
 * pieces it listed. Two coin totals are kept: the one promised in advance and the one counted by
 * the board events that ListenToBoard connects.
 */
#include "Aftermath.h"

#include "IAftermathWidgetComponent.h"
#include "board/attacks/Power.h"
#include "board/model/Piece.h"
#include "board/play/IGameboardFacade.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/power/IPowerPieceUtility.h"
#include "board/view/board/VisualPiece.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/random/random.h"
#include "level/start/PieceToBoardAnimation.h"
#include "level/widgets/IMovesWidgetComponent.h"

#include <algorithm>

Aftermath::Aftermath(IGameboardFacade& gameboard, ILevelAttemptViewController& viewController)
    : gameboard_(gameboard),
      viewController_(viewController),
      random_(gameboard.Random()),
      utility_(gameboard.PowerPieceUtility()) {}

Aftermath::~Aftermath() = default;

int Aftermath::FinalCoinReward() const {
    // Skipping after 3 of 8 promised coins still pays 8. Once Run has ended, both totals are
    // equal, so 7 hits pay 7.
    return std::max(initialRewardedCoins_, currentRewardedCoins_);
}

int Aftermath::CalculateNumberOfPowerPiecesOnBoard() const {
    return utility_ ? utility_->NumberOfPowerPiecesOnBoard() : 0;
}

void Aftermath::PrecalculatePiecesToSpawn() {
    for (int left = gameboard_.GetMovesLeft(); left > 0; --left) {
        // Both numbers are drawn for each piece, even though the direction has no effect on a "b".
        const int direction = random_->Range(0, 100), kind = random_->Range(0, 100);
        aftermathPowerPieces_.emplace_back(kind < 20 ? "b" : direction < 70 ? "h" : "v");
    }
    // With 5 moves left and 2 power pieces on the board, 7 coins are promised.
    initialRewardedCoins_ =
        int(aftermathPowerPieces_.size()) + CalculateNumberOfPowerPiecesOnBoard();
}

// ---------------------------------------------------------------- the celebration
// If the player watches to the end, only pieces that were hit are paid for: one that found no place
// on the board brings nothing.
Routine Aftermath::Run(int initialRewardAmount) {
    auto* const widget = viewController_.FindComponent<IAftermathWidgetComponent>();
    auto* const moves = viewController_.FindComponent<IMovesWidgetComponent>();
    // Leaving here keeps the promised total, so the player is still paid.
    if (!widget || !moves || !utility_) co_return;
    co_yield widget->ReplaceGoalsWithAftermathGoal(initialRewardAmount);
    // Connect before the first throw, or new pieces and early hits would be missed.
    ListenToBoard(*widget);
    co_yield ThrowPieces(moves);
    const auto goesOn = [this] {
        return !gameboard_.IsBoardStable() || CalculateNumberOfPowerPiecesOnBoard() > 0;
    };
    do {
        co_yield FiberHelper::RunWhile(FiberHelper::Wait(0.5f), goesOn);
    } while (utility_->TryDetonateAPowerPiece() || !gameboard_.IsBoardStable());
    // Not reached if the routine is stopped early, which is why skipping pays the promised total.
    initialRewardedCoins_ = currentRewardedCoins_;
}

// Throws the power pieces faster and faster.
Routine Aftermath::ThrowPieces(IMovesWidgetComponent* moves) {
    std::vector<Routine> placements;
    float delay = 0;
    for (const std::string& id : aftermathPowerPieces_) {
        // The placements run in parallel, so each delay counts from the common start: 0.35, 0.525,
        // then about 0.64 seconds.
        delay += 0.35f / float(placements.size() + 1);
        placements.push_back(PlacePowerPiece(moves, id, delay));
    }
    return FiberHelper::RunParallel(std::move(placements));
}

Routine Aftermath::PlacePowerPiece(IMovesWidgetComponent* moves, std::string id, float delay) {
    co_yield FiberHelper::Wait(delay);
    // The move is used up even if no cell is found below.
    moves->DecreaseMoves(1);
    Cell* const cell = utility_->GetCellWithReplaceablePiece();
    if (!cell) co_return;
    // This local lives in the coroutine's frame, so it lasts until the placement that uses it has
    // ended.
    AftermathBoosterPlacementAnimation animation(*gameboard_.Visuals(),
                                                 viewController_.ViewTransform(), moves->Pivot());
    co_yield utility_->PlacePowerPieceOfType(std::move(id), animation, cell);
}

// ---------------------------------------------------------------- the coins
void Aftermath::ListenToBoard(IAftermathWidgetComponent& widget) {
    rewardPowerPieceCount_ =
        CalculateNumberOfPowerPiecesOnBoard() + int(aftermathPowerPieces_.size());
    pieceCreated_ =
        gameboard_.Visuals()->VisualPieceCreated.Connect([this](Piece& piece, VisualPiece& visual) {
            if (piece.Has<Power>()) powerPiecePositions_[&piece] = visual;
        });
    pieceHit_ =
        utility_->PowerPieceHit.Connect([this, &widget](Piece& piece) { CountHit(piece, widget); });
}

void Aftermath::CountHit(const Piece& piece, IAftermathWidgetComponent& widget) {
    // Power pieces that come from elsewhere can be hit too, but can't push the total above the
    // count taken at the start.
    if (rewardPowerPieceCount_-- < 1) return;
    ++currentRewardedCoins_;
    const auto found = powerPiecePositions_.find(&piece);
    // A piece without a recorded view has no place to fly from, so its coin is added at once.
    if (found != powerPiecePositions_.end() && found->second)
        widget.AnimateCollectedAmountToGoal(1, found->second->Owner().WorldPosition());
    else
        widget.ForceUpdateAmount(1);
}
