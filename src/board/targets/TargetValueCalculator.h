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
    bool isTargeted = false;             // a seeker is on its way here; noted before sorting
    std::span<const TargetInfo> pieces;  // those above 0 come first, the uppermost of them foremost
};

// One for each enabled cell. Used again and again, so that a search needs no memory.
struct TargetValues {
    RecycledList<TargetValue> cells;
    RecycledList<TargetInfo> pieces;  // of all cells
};

class TargetValueCalculator {
public:
    explicit TargetValueCalculator(IGameBoard& gameBoard);
    void Init();  // when the board starts

    // The formation names the other cells that the attacker hits, from the attacked one.
    void Calculate(const IGoalClassifier& goals, std::span<const Coord> targetFormation,
                   const Piece* attackingPiece, const Piece* payload, TargetValues& result);

    // Nothing for a piece that power hits don't reach.
    int Calculate(const Piece& piece, const IGoalClassifier& goals, const Piece* attackingPiece,
                  const Piece* payload) const;

    // What each evaluator adds to it, for whoever wonders: "GoalPieces 100, Blockers 10".
    std::string Explain(const Piece& piece, const IGoalClassifier& goals,
                        const Piece* payload) const;

private:
    struct Search {
        const IGoalClassifier& goals;
        const Piece* attackingPiece;
        const Piece* payload;
        TargetValues& result;
    };

    // What a search knows of the pieces of one kind and colour.
    struct Alike {
        const PieceDefinition* definition;
        MatchColors colour;
        int value = 0;  // that all of them have
        RecycledList<const TargetEvaluator*> forEachPiece = {};
    };

    const Alike& FindAlike(const Piece& piece, const Search& search);
    void ShuffleCellsList();
    void ScorePiecesOf(const Cell& cell, const Search& search);
    void AddFormationBonus(std::span<const Coord> targetFormation, TargetValues& result);

    IGameBoard& gameBoard_;
    const Cells& cells_;
    std::unique_ptr<IRandom> random_;
    TargetEvaluatorsOfBoard evaluators_;
    RecycledList<Alike> alike_;
    std::vector<Cell*> cellsToSearch_;  // in an order that stays until other cells are enabled
    std::vector<int> plainValues_;      // of all cells, by their index
    Connection enabledCellsChanged_;
};
