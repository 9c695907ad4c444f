/*
 * Restores blockers that were hit in one move and not broken in the next. Hits collect pieces in
 * currentMoveHitPieces_, the input that starts a new move shifts them to piecesToHeal_, and Tick
 * heals them when no hit, combo or power piece is still at work. With 3 hit points, a blocker hit
 * once in each of two moves goes from 3 to 2 to 1 and then back to 3. The evaluator at the end
 * steers seekers towards blockers that are nearly broken.
 */
#include "ConsecutiveBlocker.h"

#include "board/attacks/Health.h"
#include "board/attacks/IPowerComboSystem.h"
#include "board/goals/IGoalsTracker.h"
#include "board/matching/BoardInput.h"
#include "board/model/Pieces.h"
#include "board/power/ActivePowerPiecesSystem.h"
#include "board/systems/IGameBoard.h"

// TryToHeal and EvaluateTarget read the Health and its state without a null check, so a kind that
// lacks one has to be reported here.
std::string ConsecutiveBlocker::FindMissingRequirement(const PieceDefinition& own,
                                                       const PieceDefinitions&) const {
    return own.HasComponent<Health>() ? "" : "a Health for its ConsecutiveBlocker";
}

ConsecutiveBlockerSystem::ConsecutiveBlockerSystem(
    IGameBoard& gameBoard, IPowerComboSystem& powerComboSystem,
    const ActivePowerPiecesSystem& activePowerPiecesSystem)
    : gameBoard_(gameBoard),
      powerComboSystem_(powerComboSystem),
      activePowerPiecesSystem_(activePowerPiecesSystem) {
    IAttackSystem& attacking = gameBoard.Attacking();
    connections_.push_back(
        attacking.PieceWasHit.Connect([this](const HitInfo& hit) { OnPieceWasHit(*hit.piece); }));
    // Both lists hold plain pointers, so a removed piece has to leave them before the next heal
    // reads it. A piece may be listed more than once, and std::erase drops each entry.
    connections_.push_back(gameBoard.Pieces().PieceRemoved.Connect([this](Piece& piece) {
        std::erase(currentMoveHitPieces_, &piece);
        std::erase(piecesToHeal_, &piece);
    }));
    connections_.push_back(
        powerComboSystem.ComboStarted.Connect([this](const ComboEventInfo&) { SetupNextMove(); }));
    // The handler doesn't look at the piece, so a hit on a piece of another kind also delays the
    // healing until the board's logic stops.
    connections_.push_back(
        attacking.PieceHit.Connect([this](const HitInfo&) { isProcessingMoveInput_ = true; }));
    connections_.push_back(
        gameBoard.Input().MadeMove.Connect([this](const SwapInputInfo&) { SetupNextMove(); }));
}

void ConsecutiveBlockerSystem::OnPieceWasHit(Piece& piece) {
    auto* const state = piece.GetState<ConsecutiveBlockerState>();
    if (!state) return;
    // Once a piece has been removed, no later event would take its pointer out of the list again.
    if (!piece.IsRemoved()) currentMoveHitPieces_.push_back(&piece);
    state->StateChanged.Raise();
}

// ---------------------------------------------------------------- where one move ends
// Does nothing until the last move has played out. Swapping two power pieces raises both events
// that lead here, and moves made in the meantime count as part of the same move.
void ConsecutiveBlockerSystem::SetupNextMove() {
    if (!std::exchange(isWaitingForInput_, false)) return;
    isProcessingMoveInput_ = false;
    piecesToHeal_ = std::exchange(currentMoveHitPieces_, {});
}

void ConsecutiveBlockerSystem::Tick() {
    if (!gameBoard_.IsLogicRunning()) isProcessingMoveInput_ = false;
    if (isProcessingMoveInput_) return;
    isWaitingForInput_ = true;
    TryToHeal();
}

void ConsecutiveBlockerSystem::TryToHeal() {
    if (piecesToHeal_.empty() || powerComboSystem_.HasLogicRunning() ||
        activePowerPiecesSystem_.HasActivePowerPieces())
        return;
    // The loop walks the old contents while the member is already empty, so a piece removed by an
    // event handler can't change the sequence during the loop. A piece listed twice gets the same
    // value twice, and the second time HitPointsChanged isn't raised.
    for (Piece* const piece : std::exchange(piecesToHeal_, {})) {
        if (piece->IsDying()) continue;
        const auto& health = *piece->Definition().GetComponent<Health>();
        piece->GetState<HealthState>()->SetHitPoints(health.HitPoints());
        piece->GetState<ConsecutiveBlockerState>()->StateChanged.Raise();
    }
}

void ConsecutiveBlockerSystem::Members(MemberList& m) {
    // Pieces are given by number, because their addresses would differ from run to run.
    const auto numbersOf = [](const RecycledList<Piece*>& pieces) {
        std::vector<int> numbers;
        for (const Piece* const piece : pieces) numbers.push_back(piece->Number());
        return numbers;
    };
    auto hit = numbersOf(currentMoveHitPieces_), toHeal = numbersOf(piecesToHeal_);
    m("hit", hit);
    m("toHeal", toHeal);
    m("processing", isProcessingMoveInput_);
    m("waiting", isWaitingForInput_);
}

// ---------------------------------------------------------------- for seekers
EvaluatedPieces TargetEvaluatorConsecutiveBlocker::GetEvaluatedPieces(
    const PieceDefinition& kind) const {
    return kind.HasComponent<ConsecutiveBlocker>() ? EvaluatedPieces::EachPiece
                                                   : EvaluatedPieces::Never;
}

int TargetEvaluatorConsecutiveBlocker::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                                      const Piece*, const Piece*) const {
    return piece.GetState<HealthState>()->HitPoints() < 2 ? valueIfItCanBeMovedInNextMove : 0;
}
