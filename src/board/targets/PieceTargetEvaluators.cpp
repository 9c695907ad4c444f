/*
 * Rates pieces as targets, with each evaluator giving a number for one reason, such as a goal, a
 * blocker or a drop piece above. OnBoardStart looks up what an evaluator needs and returns whether
 * it's of use on this board. It has to come first, because several evaluators use those pointers
 * unchecked. GetEvaluatedPieces then narrows the work by kind of piece, and EvaluateTarget rates a
 * piece, with 0 for one that the reason doesn't apply to.
 */
#include "PieceTargetEvaluators.h"

#include "board/attacks/Health.h"
#include "board/attacks/Power.h"
#include "board/blockers/IRetractableBlockerGroups.h"
#include "board/blockers/RetractableBlocker.h"
#include "board/blockers/RetractableBlockerState.h"
#include "board/elements/Cherry.h"
#include "board/elements/ColoredItemsState.h"
#include "board/elements/DropCollectible.h"
#include "board/elements/Spreader.h"
#include "board/goals/IGoalsTracker.h"
#include "board/gravity/Gravity.h"
#include "board/gravity/GravityUtility.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/Cell.h"
#include "board/model/StaticMultiCellLayout.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"

#include <algorithm>
#include <climits>

// The first entry for an id wins, so a second one for the same id has no effect.
static int ValueOf(const std::string& pieceId, const std::vector<PieceValue>& perPiece,
                   int otherwise) {
    const auto found = std::ranges::find(perPiece, pieceId, &PieceValue::piece);
    return found != perPiece.end() ? found->value : otherwise;
}

// Finds the first id in the settings that has no definition. An empty result means that all are
// defined.
static std::string FindUndefined(const std::vector<PieceValue>& perPiece,
                                 const PieceDefinitions& definitions) {
    for (const PieceValue& value : perPiece)
        if (!definitions.Get(value.piece)) return value.piece;
    return {};
}

// MainComponent is for pieces on the main layer, and a cell only has room for one of these.
template <class MainComponent> static bool MayShareCellWith(const PieceDefinition& kind) {
    // A piece on another layer can lie in the same cell as one with the component. A piece on the
    // main layer can't, so it only matters if it has the component itself.
    return kind.boardLayer != BoardLayer::Main || kind.HasComponent<MainComponent>();
}

std::string ValuePerPieceEvaluator::FindUndefinedPiece(const PieceDefinitions& definitions) const {
    return FindUndefined(perPiece, definitions);
}

std::string TargetEvaluatorBlockers::FindUndefinedPiece(const PieceDefinitions& definitions) const {
    return FindUndefined(perPiece, definitions);
}

// ---------------------------------------------------------------- goals and blockers
int TargetEvaluatorGoalPieces::EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                                              const Piece*, const Piece*) const {
    // The weight depends on the id alone, but whether it applies depends on the piece itself.
    return goals.IsGoalPiece(piece) ? GetGoalWeight(piece.Definition().id) : 0;
}

// Ids that aren't listed get baseValue. The evaluator for spreading also calls this, to value its
// tile like a goal piece.
int ValuePerPieceEvaluator::GetGoalWeight(const std::string& pieceId) const {
    return ValueOf(pieceId, perPiece, baseValue);
}

EvaluatedPieces TargetEvaluatorBlockers::GetEvaluatedPieces(const PieceDefinition& kind) const {
    return kind.boardLayer == BoardLayer::Bottom ? EvaluatedPieces::Never
                                                 : EvaluatedPieces::OneOfAColour;
}

int TargetEvaluatorBlockers::EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                                            const Piece*, const Piece*) const {
    // A piece that has no health still counts if it's a goal.
    if (!piece.Has<Health>() && !goals.IsGoalPiece(piece)) return 0;
    const int base = piece.Has<Gravity>() ? 0 : baseForNonGravityPieces;
    // The base is also a lower limit for listed values. With a base of 10 for pieces without
    // gravity, a listed 4 becomes 10, while a piece with gravity keeps its 4. Negative values
    // become 0 or the base.
    return std::max(base, ValueOf(piece.Definition().id, perPiece, base));
}

EvaluatedPieces TargetEvaluatorMegaBlockers::GetEvaluatedPieces(const PieceDefinition& kind) const {
    // Each piece is rated separately, because the hit points differ between pieces of the same
    // kind.
    return kind.HasComponent<StaticMultiCellLayout>() ? EvaluatedPieces::EachPiece
                                                      : EvaluatedPieces::Never;
}

int TargetEvaluatorMegaBlockers::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                                const Piece*, const Piece*) const {
    // The threshold is included: at 2, a piece with 2 hit points counts and one with 3 doesn't. A
    // missing state never counts as nearly broken.
    const auto isNearlyBroken = [this](const IHealthState* state) {
        return state && state->HitPoints() <= hpThreshold;
    };
    return isNearlyBroken(piece.GetState<HealthState>()) ||
                   isNearlyBroken(piece.GetState<ColoredItemsState>())
               ? baseValue
               : 0;
}

bool TargetEvaluatorRetractableBlocker::OnBoardStart(IGameBoard& board,
                                                     const TargetEvaluatorsOfBoard&) {
    groups = board.GetSystem<IRetractableBlockerGroups>();
    // EvaluateTarget uses groups without a check, so it may only be called after a true result
    // here.
    return groups && groups->Count() > 0;
}

EvaluatedPieces TargetEvaluatorRetractableBlocker::GetEvaluatedPieces(
    const PieceDefinition& kind) const {
    return MayShareCellWith<RetractableBlocker>(kind) ? EvaluatedPieces::EachPiece
                                                      : EvaluatedPieces::Never;
}

int TargetEvaluatorRetractableBlocker::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                                      const Piece*, const Piece*) const {
    // The position is itself the value, with no weight applied.
    return groups->GetPositionOnGroup(piece);
}

// ---------------------------------------------------------------- other pieces in the same cell
bool TargetEvaluatorCherry::OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) {
    // The list needs the board's pieces, so it can't exist before this. GetEvaluatedPieces reads
    // its count on each call, and skips all kinds while there is no cherry.
    cherries.emplace(board.Pieces(), [](const Piece& piece) { return piece.Has<Cherry>(); });
    return true;
}

EvaluatedPieces TargetEvaluatorCherry::GetEvaluatedPieces(const PieceDefinition& kind) const {
    return cherries->Count() > 0 && MayShareCellWith<Cherry>(kind) ? EvaluatedPieces::EachPiece
                                                                   : EvaluatedPieces::Never;
}

int TargetEvaluatorCherry::EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                                          const Piece*) const {
    // What counts is the cell, so a piece on another layer above or below a cherry gets the same
    // weight as the cherry. A piece that isn't in a cell gets 0.
    const Cell* const cell = piece.Cell();
    return cell && cell->HasComponentInAnyLayer<Cherry>() ? weight : 0;
}

bool TargetEvaluatorSpreader::OnBoardStart(IGameBoard& board,
                                           const TargetEvaluatorsOfBoard& beside) {
    spreaderSystem = board.GetSystem<SpreaderSystem>();
    gravitySystem = board.GetSystem<IGravitySystem>();
    const PieceDefinition* const tile = spreaderSystem->SpreadingPieceDefinition();
    const auto* const goals = board.GetSystem<IGoalsTracker>();
    // Spreading only matters here if the tile itself is a goal, which is looked up without a
    // colour.
    if (!tile || !goals->FindGoalData(tile->id, MatchColors::None)) return false;
    for (const auto& goal : goals->CollectGoals())
        goalKinds.push_back(board.Pieces().Definitions().Get(goal->PieceId()));
    // Takes over from the evaluator for goal pieces: that one is marked as replaced, and its value
    // is added in EvaluateTarget instead. The pointer is kept, so the list must go on owning the
    // evaluator.
    for (const auto& evaluator : beside)
        if (auto* const found = dynamic_cast<TargetEvaluatorGoalPieces*>(evaluator.get())) {
            found->isReplaced = true;
            goalPiecesEvaluator = found;
        }
    // Covering a new cell is worth as much as hitting a goal piece with the id of the tile.
    if (goalPiecesEvaluator) weight = goalPiecesEvaluator->GetGoalWeight(tile->id);
    return goalPiecesEvaluator;
}

int TargetEvaluatorSpreader::EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                                            const Piece* attackingPiece,
                                            const Piece* payload) const {
    // Nothing is gained if the attacker carries nothing to spread or the cell is covered already.
    // A piece that is falling, or has one falling below it, won't stay in its cell. AnyFalling
    // comes first to save that search on a board at rest.
    if (!attackingPiece || !attackingPiece->States().HasState<SpreadPayload>() ||
        spreaderSystem->HasSpreadInACell(piece.Cell()) ||
        (gravitySystem->AnyFalling() && GravityUtility::IsPieceOrPieceBelowFalling(piece)))
        return 0;
    // Comparing definitions is a quick first test by kind; the evaluator for goal pieces then
    // makes the exact check. With a weight of 30 and a goal piece worth 50, the result is 80.
    const bool mayBeGoal = Contains(goalKinds, &piece.Definition());
    return weight +
           (mayBeGoal ? goalPiecesEvaluator->EvaluateTarget(piece, goals, attackingPiece, payload)
                      : 0);
}

// ---------------------------------------------------------------- below pieces that must drop
// How many cells above this one the next drop piece is, or 0. Stops at a gap in the board.
static int DistanceToDropPieceAbove(const Piece& piece, int searchDepth) {
    // The search begins one cell higher, so a drop piece in the piece's own cell isn't found. If
    // the second cell above holds one, the result is 2.
    const Cell* cell = piece.Cell();
    for (int distance = 1; cell && distance <= searchDepth; ++distance) {
        cell = cell->GetNeighbor(Coord::Up, CellsFilter::OnlyEnabledCells);
        if (cell && cell->HasComponentInAnyLayer<DropCollectible>()) return distance;
    }
    return 0;
}

bool DropPiecesEvaluator::OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) {
    // Created here because it needs the board's pieces. The result is true even if there is no
    // drop piece at the start.
    dropPieces.emplace(board.Pieces(),
                       [](const Piece& piece) { return piece.Has<DropCollectible>(); });
    return true;
}

int TargetEvaluatorHelpDropPieces::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                                  const Piece*, const Piece*) const {
    const int distance = DistanceToDropPieceAbove(piece, searchDepth);
    // Closer is better: a baseValue of 100 gives 100, 50 and 33 for distances of 1, 2 and 3. The
    // check for 0 also prevents a division by 0.
    return distance ? baseValue / distance : 0;
}

int TargetEvaluatorRetractableBlockerBelowDropPieces::EvaluateTarget(const Piece& piece,
                                                                     const IGoalClassifier&,
                                                                     const Piece*,
                                                                     const Piece*) const {
    // With INT_MAX there is no limit to the depth, so the search ends at a gap or at the top of
    // the column. Unlike above, the distance doesn't lower the value.
    return piece.GetState<RetractableBlockerState>() && DistanceToDropPieceAbove(piece, INT_MAX)
               ? baseValue
               : 0;
}

// ---------------------------------------------------------------- pieces to avoid
int TargetEvaluatorAvoidBusyPiece::EvaluateTarget(const Piece& piece, const IGoalClassifier&,
                                                  const Piece*, const Piece*) const {
    // The penalty is returned as it is, so it must be negative in the settings to make a piece
    // less attractive.
    return piece.IsBusy() ? penalty : 0;
}

EvaluatedPieces TargetEvaluatorAvoidPowers::GetEvaluatedPieces(const PieceDefinition& kind) const {
    return kind.HasComponent<Power>() ? EvaluatedPieces::OneOfAColour : EvaluatedPieces::Never;
}

int TargetEvaluatorAvoidPowers::EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                                               const Piece*, const Piece*) const {
    // A power that is itself a goal is worth hitting, so it gets no penalty.
    return goals.IsGoalPiece(piece) ? 0 : penalty;
}
