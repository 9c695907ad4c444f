#include "TargetValueCalculator.h"

#include "TargetEvaluators.h"
#include "board/goals/IGoalsTracker.h"
#include "board/model/ColorableState.h"
#include "board/model/ShuffleUtility.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"
#include "foundation/records/kinds.h"

#include <algorithm>

TargetValueCalculator::TargetValueCalculator(IGameBoard& gameBoard)
    : gameBoard_(gameBoard), cells_(gameBoard.Cells()), random_(gameBoard.CreateRandom()) {}

void TargetValueCalculator::Init() {
    ShuffleCellsList();
    enabledCellsChanged_ =
        gameBoard_.Cells().EnabledCellsChanged.Connect([this] { ShuffleCellsList(); });
    if (const auto* const list = gameBoard_.Setup().Get<TargetEvaluators>())
        evaluators_ = list->GetEvaluators();
    std::vector<const TargetEvaluator*> idle;
    for (const auto& evaluator : evaluators_)
        if (!evaluator->OnBoardStart(gameBoard_, evaluators_)) idle.push_back(evaluator.get());
    std::erase_if(evaluators_,
                  [&idle](const auto& evaluator) { return Contains(idle, evaluator.get()); });
}

void TargetValueCalculator::ShuffleCellsList() {
    cellsToSearch_.clear();
    for (Cell& cell : cells_.Iterate(CellsFilter::OnlyEnabledCells))
        cellsToSearch_.push_back(&cell);
    ShuffleUtility::Shuffle(cellsToSearch_, *random_);
}

// ---------------------------------------------------------------- one piece
static EvaluatedPieces AskAbout(const TargetEvaluator& evaluator, const PieceDefinition& kind) {
    return (kind.hitFlags & HitType::Power) == HitType::None ? EvaluatedPieces::Never
                                                             : evaluator.GetEvaluatedPieces(kind);
}

int TargetValueCalculator::Calculate(const Piece& piece, const IGoalClassifier& goals,
                                     const Piece* attackingPiece, const Piece* payload) const {
    int value = 0;
    for (const auto& evaluator : evaluators_)
        if (AskAbout(*evaluator, piece.Definition()) != EvaluatedPieces::Never)
            value += evaluator->EvaluateTarget(piece, goals, attackingPiece, payload);
    return value;
}

std::string TargetValueCalculator::Explain(const Piece& piece, const IGoalClassifier& goals,
                                           const Piece* payload) const {
    std::string text;
    for (const auto& evaluator : evaluators_) {
        if (AskAbout(*evaluator, piece.Definition()) == EvaluatedPieces::Never) continue;
        if (const int value = evaluator->EvaluateTarget(piece, goals, nullptr, payload))
            text += (text.empty() ? "" : ", ") +
                    std::string(Kinds<TargetEvaluator>::IdOf(*evaluator)) + " " +
                    std::to_string(value);
    }
    return text;
}

// ---------------------------------------------------------------- the board
void TargetValueCalculator::Calculate(const IGoalClassifier& goals,
                                      std::span<const Coord> targetFormation,
                                      const Piece* attackingPiece, const Piece* payload,
                                      TargetValues& result) {
    pieceGroups_.clear();
    result.cells.clear();
    result.pieces.clear();
    result.pieces.reserve(cellsToSearch_.size() * boardLayerCount);  // the cells point into it
    for (const Cell* const cell : cellsToSearch_)
        ScorePiecesOf(*cell, {goals, attackingPiece, payload, result});
    if (!targetFormation.empty()) AddFormationBonus(targetFormation, result);
}

auto TargetValueCalculator::GetPieceGroup(const Piece& piece, const Search& search)
    -> const PieceGroup& {
    const PieceDefinition& definition = piece.Definition();
    const MatchColors colour = ColorableState::TryGetColour(&piece);
    for (const PieceGroup& known : pieceGroups_)
        if (known.definition == &definition && known.colour == colour) return known;
    PieceGroup& alike = pieceGroups_.emplace_back(&definition, colour);
    alike.perPieceEvaluators.reserve(evaluators_.size());
    for (const auto& evaluator : evaluators_) {
        const EvaluatedPieces asked = AskAbout(*evaluator, definition);
        if (asked == EvaluatedPieces::OneOfAColour)
            alike.value += evaluator->EvaluateTarget(piece, search.goals, search.attackingPiece,
                                                     search.payload);
        else if (asked == EvaluatedPieces::EachPiece)
            alike.perPieceEvaluators.push_back(evaluator.get());
    }
    return alike;
}

void TargetValueCalculator::ScorePiecesOf(const Cell& cell, const Search& search) {
    auto& [goals, attackingPiece, payload, result] = search;
    int sum = 0;
    const std::ptrdiff_t first = std::ssize(result.pieces);
    for (Piece& piece : cell.IteratePieces()) {
        const PieceGroup& alike = GetPieceGroup(piece, search);
        int value = alike.value;
        for (const TargetEvaluator* const evaluator : alike.perPieceEvaluators)
            value += evaluator->EvaluateTarget(piece, goals, attackingPiece, payload);
        result.pieces.emplace_back(&piece, value);
        if (value > 0)
            std::rotate(result.pieces.begin() + first, result.pieces.end() - 1,
                        result.pieces.end());
        sum += value;
    }
    result.cells.emplace_back(&cell, sum, false,
                              std::span(result.pieces).subspan(std::size_t(first)));
}

// Adds the plain values of the other cells, without the bonuses that these get.
void TargetValueCalculator::AddFormationBonus(std::span<const Coord> targetFormation,
                                              TargetValues& result) {
    valuesBeforeBonus_.assign(std::size_t(cells_.Columns() * cells_.Rows()), 0);
    for (const TargetValue& cell : result.cells)
        valuesBeforeBonus_[std::size_t(cells_.IndexOf(cell.target->coord))] = cell.value;
    for (TargetValue& cell : result.cells)
        for (const Coord offset : targetFormation)
            if (const Coord at = cell.target->coord + offset; cells_.IsInBounds(at))
                cell.value += valuesBeforeBonus_[std::size_t(cells_.IndexOf(at))];
}
