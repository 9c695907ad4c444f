/*
 * Wires tracker, calculator, classifier, getter and searcher together and passes removed pieces on
 * to the searcher. The value of a single cell comes straight from the calculator, without the
 * getter.
 */
#include "SeekersTargetEvaluationSystem.h"

#include "board/model/Pieces.h"
#include "board/systems/IGameBoard.h"

SeekersTargetEvaluationSystem::SeekersTargetEvaluationSystem(IGameBoard& gameBoard,
                                                             const IGoalsTracker& goalsTracker)
    : cells_(gameBoard.Cells()),
      targetValueCalculator_(gameBoard),
      targetedGoalClassifier_(goalsTracker, targetedPiecesTracker_),
      targetValueGetter_(targetValueCalculator_, targetedGoalClassifier_),
      seekerTargetSearcher_(gameBoard, targetedGoalClassifier_, targetedPiecesTracker_,
                            targetValueCalculator_, targetValueGetter_),
      pieceRemoved_(gameBoard.Pieces().PieceRemoved.Connect(
          [this](Piece& piece) { seekerTargetSearcher_.OnPieceRemoved(piece); })) {}

int SeekersTargetEvaluationSystem::GetTargetValue(Coord at) const {
    const Cell* const cell = cells_.Get(at, CellsFilter::OnlyEnabledCells);
    if (!cell) return 0;
    // Pieces are valued without a seeker or payload, and penalties can make the sum negative.
    int sum = 0;
    for (const Piece& piece : cell->IteratePieces())
        sum += targetValueCalculator_.Calculate(piece, targetedGoalClassifier_, nullptr, nullptr);
    return sum;
}
