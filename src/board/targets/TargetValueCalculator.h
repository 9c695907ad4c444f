// Scores the board for an attacker: each piece by the evaluators, each cell by its pieces and by
// what else would be hit from there.
#pragma once
#include "board/definitions/TargetEvaluator.h"
#include "board/model/Cells.h"
#include "board/model/MatchColors.h"
#include "foundation/random/random.h"

#include <span>

struct TargetInfo {
    Piece* piece = nullptr;
    int value = 0;  // of the piece alone
};

struct TargetValue {
    const Cell* target = nullptr;
    int value = 0;
    bool isTargeted = false;             // a seeker is on its way here; set before sorting
    std::span<const TargetInfo> pieces;  // those above 0 come first, from the top layer down
};

// One entry for each enabled cell. The lists are reused, so a search allocates no memory.
struct TargetValues {
    RecycledList<TargetValue> cells;
    RecycledList<TargetInfo> pieces;  // of all cells
};

class TargetValueCalculator {
public:
    explicit TargetValueCalculator(IGameBoard& gameBoard);
    void Init();  // when the board starts

    // The formation contains the other cells that the attacker hits, as offsets from the target.
    void Calculate(const IGoalClassifier& goals, std::span<const Coord> targetFormation,
                   const Piece* attackingPiece, const Piece* payload, TargetValues& result);

    // 0 if power hits don't affect the piece.
    int Calculate(const Piece& piece, const IGoalClassifier& goals, const Piece* attackingPiece,
                  const Piece* payload) const;

    // What each evaluator adds to the piece's value, for developers: "GoalPieces 100, Blockers 10".
    std::string Explain(const Piece& piece, const IGoalClassifier& goals,
                        const Piece* payload) const;

private:
    struct Search {
        const IGoalClassifier& goals;
        const Piece* attackingPiece;
        const Piece* payload;
        TargetValues& result;
    };

    // What all pieces of one kind and colour share during a search.
    struct PieceGroup {
        const PieceDefinition* definition;
        MatchColors colour;
        int value = 0;  // the part that all of them share
        RecycledList<const TargetEvaluator*> perPieceEvaluators = {};
    };

    const PieceGroup& GetPieceGroup(const Piece& piece, const Search& search);
    void ShuffleCellsList();
    void ScorePiecesOf(const Cell& cell, const Search& search);
    void AddFormationBonus(std::span<const Coord> targetFormation, TargetValues& result);

    IGameBoard& gameBoard_;
    const Cells& cells_;
    std::unique_ptr<IRandom> random_;
    TargetEvaluatorsOfBoard evaluators_;
    RecycledList<PieceGroup> pieceGroups_;
    std::vector<Cell*> cellsToSearch_;    // in random order; shuffled again when other cells open
    std::vector<int> valuesBeforeBonus_;  // of all cells, by their index
    Connection enabledCellsChanged_;
};
