#include "GameboardHapticFeedback.h"

#include "board/game/GameBoard.h"
#include "board/matching/IMatchingSystem.h"

void GameboardHapticFeedback::Members(MemberList& m) {
    m("invalidSwapAndTap", invalidSwapAndTap_);
    m("clearCluster", clearCluster_);
    m("mergeIntoPowerPiece", mergeIntoPowerPiece_);
    m("normalPiece", normalPiece_);
}

void GameboardHapticFeedback::Initialize(GameBoard& gameBoard, VisualBoard&) {
    gameBoard_ = &gameBoard;
    BoardInput& input = gameBoard.Input();
    connections_.push_back(
        input.InvalidSwap.Connect([this](const SwapInputInfo&) { Play(invalidSwapAndTap_); }));
    connections_.push_back(input.InvalidTap.Connect([this](Coord coord) { OnInvalidTap(coord); }));
    clearedClusters_.StartCounting(gameBoard);
    if (auto* const matching = gameBoard.GetSystem<IMatchingSystem>())
        connections_.push_back(matching->MergingIntoPowerPiece.Connect(
            [this](const auto&) { Play(mergeIntoPowerPiece_); }));
}

void GameboardHapticFeedback::OnUpdate() {
    for (int left = clearedClusters_.TakeCount(); left > 0; --left) Play(clearCluster_);
}

void GameboardHapticFeedback::OnInvalidTap(Coord coord) {
    const Piece* const piece =
        gameBoard_->Pieces().GetMainPieceAt(coord, CellsFilter::OnlyEnabledCells);
    if (piece && piece->Definition().id != normalPiece_) Play(invalidSwapAndTap_);
}

void GameboardHapticFeedback::Play(HapticFeedbackType type) {
    if (hapticFeedback_) hapticFeedback_->StartHapticFeedback(type);
}
