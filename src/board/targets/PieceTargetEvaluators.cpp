#include "PieceTargetEvaluators.h"

#include "board/attacks/Health.h"
#include "board/attacks/Power.h"
#include "board/elements/ColoredItemsState.h"
#include "board/elements/DropCollectible.h"
#include "board/elements/IRetractableBlockerGroups.h"
#include "board/elements/RetractableBlockerState.h"
#include "board/gravity/Gravity.h"
#include "board/model/Cell.h"
#include "board/model/IGameBoard.h"
#include "board/model/StaticMultiCellLayout.h"

#include <algorithm>
#include <climits>

static int ValueOf(const Piece& piece, const std::vector<PieceValue>& perPiece, int otherwise) {
    const auto found = std::ranges::find(perPiece, piece.Definition().id, &PieceValue::piece);
    return found != perPiece.end() ? found->value : otherwise;
}

static std::string FindUndefined(const std::vector<PieceValue>& perPiece,
                                 const PieceDefinitions& definitions) {
    for (const PieceValue& value : perPiece)
        if (!definitions.Get(value.piece)) return value.piece;
    return {};
}

std::string TargetEvaluatorGoalPieces::FindMissing(const PieceDefinitions& definitions) const {
    return FindUndefined(perPiece, definitions);
}

std::string TargetEvaluatorBlockers::FindMissing(const PieceDefinitions& definitions) const {
    return FindUndefined(perPiece, definitions);
}

// ---------------------------------------------------------------- goals and blockers
int TargetEvaluatorGoalPieces::EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                                              const Piece*, const Piece*) const {
    return goals.IsGoalPiece(piece) ? ValueOf(piece, perPiece, baseValue) : 0;
}

Asked TargetEvaluatorBlockers::AskAbout(const PieceDefinition& kind) const {
    return kind.boardLayer == BoardLayer::Bottom ? Asked::Never : Asked::OneOfAColour;
}

int TargetEvaluatorBlockers::EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                                            const Piece*, const Piece*) const {
    if (!piece.Has<Health>() && !goals.IsGoalPiece(piece)) return 0;
    const int base = piece.Has<Gravity>() ? 0 : baseForNonGravityPieces;
    return std::max(base, ValueOf(piece, perPiece, base));
}

Asked TargetEvaluatorMegaBlockers::AskAbout(const PieceDefinition& kind) const {
    return kind.HasComponent<StaticMultiCellLayout>() ? Asked::EachPiece : Asked::Never;
}

int TargetEvaluatorMegaBlockers::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                                const Piece*, const Piece*) const {
    const auto isNearlyBroken = [this](const IHealthState* state) {
        return state && state->HitPoints() <= hpThreshold;
    };
    return isNearlyBroken(piece.GetState<HealthState>()) ||
                   isNearlyBroken(piece.GetState<ColoredItemsState>())
               ? baseValue
               : 0;
}

void TargetEvaluatorRetractableBlocker::OnBoardStart(IGameBoard& board) {
    groups = board.GetSystem<IRetractableBlockerGroups>();
}

int TargetEvaluatorRetractableBlocker::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                                      const Piece*, const Piece*) const {
    return groups->GetPositionOnGroup(piece);
}

// ---------------------------------------------------------------- below pieces that must drop
// How far up it is, or 0. A gap in the board ends the search.
static int DistanceToDropPieceAbove(const Piece& piece, int searchDepth) {
    const Cell* cell = piece.Cell();
    for (int distance = 1; cell && distance <= searchDepth; ++distance) {
        cell = cell->GetNeighbor(Coord::Up, CellsFilter::OnlyEnabledCells);
        if (cell && cell->HasComponentInAnyLayer<DropCollectible>()) return distance;
    }
    return 0;
}

void DropPiecesEvaluator::OnBoardStart(IGameBoard& board) {
    dropPieces.emplace(board.Pieces(),
                       [](const Piece& piece) { return piece.Has<DropCollectible>(); });
}

int TargetEvaluatorHelpDropPieces::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                                  const Piece*, const Piece*) const {
    const int distance = DistanceToDropPieceAbove(piece, searchDepth);
    return distance ? baseValue / distance : 0;
}

int TargetEvaluatorRetractableBlockerBelowDropPieces::EvaluateTarget(const Piece& piece,
                                                                     const IGoalClassifier&,
                                                                     const Piece*,
                                                                     const Piece*) const {
    return piece.GetState<RetractableBlockerState>() && DistanceToDropPieceAbove(piece, INT_MAX)
               ? baseValue
               : 0;
}

// ---------------------------------------------------------------- better left alone
int TargetEvaluatorAvoidBusyPiece::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                                  const Piece*, const Piece*) const {
    return piece.IsBusy() ? penalty : 0;
}

Asked TargetEvaluatorAvoidPowers::AskAbout(const PieceDefinition& kind) const {
    return kind.HasComponent<Power>() ? Asked::OneOfAColour : Asked::Never;
}

int TargetEvaluatorAvoidPowers::EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                                               const Piece*, const Piece*) const {
    return goals.IsGoalPiece(piece) ? 0 : penalty;
}
