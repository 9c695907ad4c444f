#include "VisualCollectGoalsSystem.h"

#include "board/game/GameBoard.h"
#include "board/goals/IGoalsTracker.h"
#include "board/matching/Matchable.h"
#include "board/model/ColorableState.h"
#include "board/view/board/VisualPiece.h"

VisualGoalInfo::VisualGoalInfo(const Piece& piece)
    : pieceId(piece.Definition().id), colors(ColorableState::TryGetColour(&piece)) {}

int GoalFlightDelays::CountDelays(const Piece& piece) {
    const auto* const matchable = piece.GetState<MatchableState>();
    return matchable ? clusterIdCounter_[matchable->clusterId]++ : ++nonMatchableGoals_;
}

void GoalFlightDelays::Reset() {
    clusterIdCounter_.clear();
    nonMatchableGoals_ = 0;
}

void VisualCollectGoalsSystem::Members(MemberList& m) {
    m("delayPerClusterPiece", delayPerClusterPiece_);
    m("startCollect", startCollect_);
    m("endCollect", endCollect_);
}

void VisualCollectGoalsSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    pool_.emplace(Owner());
    auto* const goals = gameBoard.GetSystem<IGoalsTracker>();
    if (!goals) return;
    pieceCollected_ =
        goals->PieceCollected.Connect([this](Piece& piece) { HandlePieceCollected(piece); });
    pieceAdded_ = goals->PieceAdded.Connect([this](Piece& piece) { HandlePieceAdded(piece); });
}

VisualGoalPiece* VisualCollectGoalsSystem::CreateGoalPiece(std::string_view iconId) {
    return pool_ ? pool_->AcquireGoalPiece(std::string(iconId)) : nullptr;
}

void VisualCollectGoalsSystem::HandlePieceCollected(Piece& piece) {
    if (!panel_) return;
    VisualGoalInfo info(piece);
    const VisualPiece* const shown = visualBoard_->GetVisualPiece(piece);
    Vector3 to;
    if (shown && panel_->GetFinalPosition(info.pieceId, info.colors, to))
        info.visualPiece = pool_->AcquireAnimatingGoalPiece(info.pieceId);
    if (!info.visualPiece) return panel_->UpdateGoalNumber(info.pieceId, info.colors, false, 1);
    info.visualPiece->Initialize(info.colors);
    Node& icon = info.visualPiece->Owner();
    icon.SetWorldPosition(shown->Owner().WorldPosition());
    panel_->TransferToPanelLayer(icon);
    visualBoard_->SoundPlayer().Play(startCollect_);
    const float delay = delayPerClusterPiece_ * float(flightDelays_.CountDelays(piece));
    flights_.Run(Fly(std::move(info), to, delay));
}

// The layout of the screen may change meanwhile, and the panel may be destroyed before the board.
Routine VisualCollectGoalsSystem::Fly(VisualGoalInfo info, Vector3 to, float delay) {
    VisualAnimatingGoalPiece& icon = *info.visualPiece;
    const Vector3 from = panel_->GetPiecePanelLayerPosition(icon.Owner());
    Fiber flight(icon.Animate(from, {to.x, to.y, from.z}, panel_->GetGoalIconSize(), delay),
                 FiberBucket::Manual);
    while (flight.Step()) {
        co_yield NextStep;
        if (info.visualPiece && panel_->GetFinalPosition(info.pieceId, info.colors, to))
            icon.SetGoal({to.x, to.y, from.z});
    }
    visualBoard_->SoundPlayer().Play(endCollect_);
    if (info.visualPiece) pool_->ReleaseAnimatingGoalPiece(info.pieceId, icon);
    panel_->UpdateGoalNumber(info.pieceId, info.colors, true, 1);
}

void VisualCollectGoalsSystem::HandlePieceAdded(Piece& piece) {
    const VisualGoalInfo info(piece);
    if (panel_) panel_->UpdateGoalNumber(info.pieceId, info.colors, false, -1);
}
