#include "VisualCollectGoalsSystem.h"

#include "VisualGoalPiece.h"
#include "board/game/GameBoard.h"
#include "board/goals/IGoalsTracker.h"
#include "board/matching/Matchable.h"
#include "board/model/ColorableState.h"
#include "board/view/board/AddLook.h"
#include "board/view/board/VisualPiece.h"

#include <algorithm>

void VisualCollectGoalsSystem::Members(MemberList& m) {
    m("icons", icons_);
    m("delayPerClusterPiece", delayPerClusterPiece_);
    m("startCollect", startCollect_);
    m("endCollect", endCollect_);
}

void VisualCollectGoalsSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    auto* const goals = gameBoard.GetSystem<IGoalsTracker>();
    if (!goals) return;
    pieceCollected_ =
        goals->PieceCollected.Connect([this](Piece& piece) { HandlePieceCollected(piece); });
    pieceAdded_ = goals->PieceAdded.Connect([this](Piece& piece) { HandlePieceAdded(piece); });
}

VisualGoalPiece* VisualCollectGoalsSystem::CreateGoalPiece(std::string_view pieceId) {
    if (std::ranges::find(icons_, pieceId) == icons_.end()) return nullptr;
    return AddLook<VisualGoalPiece>("GameBoard/Goals/" + std::string(pieceId), Owner());
}

// All of one cluster leave together and arrive one after another.
float VisualCollectGoalsSystem::NextDelay(const Piece& piece) {
    const auto* const matchable = piece.GetState<MatchableState>();
    const int before =
        matchable ? clusterIdCounter_[matchable->clusterId]++ : ++nonMatchableGoalsThisFrame_;
    return delayPerClusterPiece_ * float(before);
}

void VisualCollectGoalsSystem::OnEndOfFrame() {
    clusterIdCounter_.clear();
    nonMatchableGoalsThisFrame_ = 0;
}

void VisualCollectGoalsSystem::HandlePieceCollected(Piece& piece) {
    if (!panel_) return;
    const std::string& id = piece.Definition().id;
    const MatchColors colors = ColorableState::TryGetColour(&piece);
    const VisualPiece* const shown = visualBoard_->GetVisualPiece(piece);
    Vector3 to;
    VisualGoalPiece* const icon =
        shown && panel_->GetFinalPosition(id, colors, to) ? CreateGoalPiece(id) : nullptr;
    if (!icon) return panel_->UpdateGoalNumber(id, colors, false, 1);
    icon->Initialize(colors);
    icon->Owner().SetWorldPosition(shown->Owner().WorldPosition());
    panel_->TransferToPanelLayer(icon->Owner());
    const Vector3 from = panel_->GetPiecePanelLayerPosition(icon->Owner());
    visualBoard_->SoundPlayer().Play(startCollect_);
    flights_.Run(Fly(*icon, from, {to.x, to.y, from.z}, NextDelay(piece), id, colors));
}

Routine VisualCollectGoalsSystem::Fly(Ref<VisualGoalPiece> icon, Vector3 from, Vector3 to,
                                      float delay, std::string pieceId, MatchColors colors) {
    co_yield icon->Animate(from, to, panel_->GetGoalIconSize(), delay);
    visualBoard_->SoundPlayer().Play(endCollect_);
    if (icon) icon->Owner().Destroy();
    panel_->UpdateGoalNumber(pieceId, colors, true, 1);
}

void VisualCollectGoalsSystem::HandlePieceAdded(Piece& piece) {
    if (panel_)
        panel_->UpdateGoalNumber(piece.Definition().id, ColorableState::TryGetColour(&piece), false,
                                 -1);
}
