// What attracts seekers to a piece, or keeps them away from it.
#pragma once
#include "board/definitions/TargetEvaluator.h"
#include "board/model/PieceTrackingList.h"

#include <optional>

class SpreaderSystem;
struct IGravitySystem;
struct IRetractableBlockerGroups;

// ---------------------------------------------------------------- goals and blockers
struct ValuePerPieceEvaluator : TargetEvaluator {
    int baseValue = 0;  // for kinds without a value of their own
    std::vector<PieceValue> perPiece;

    void Members(MemberList& m) override {
        m("baseValue", baseValue);
        m("perPiece", perPiece);
    }

    std::string FindUndefinedPiece(const PieceDefinitions& definitions) const override;
    int GetGoalWeight(const std::string& pieceId) const;
};

struct TargetEvaluatorGoalPieces final : ValuePerPieceEvaluator {
    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition&) const override {
        return isReplaced ? EvaluatedPieces::Never : EvaluatedPieces::OneOfAColour;
    }
    int EvaluateTarget(const Piece& piece, const IGoalClassifier& goals, const Piece*,
                       const Piece*) const override;

    bool isReplaced = false;  // TargetEvaluatorSpreader adds these values itself
};

// All pieces with hit points, and those that a goal needs, except on the floor.
struct TargetEvaluatorBlockers final : TargetEvaluator {
    int baseForNonGravityPieces = 0;  // lowest value of pieces that don't fall
    std::vector<PieceValue> perPiece;

    void Members(MemberList& m) override {
        m("baseForNonGravityPieces", baseForNonGravityPieces);
        m("perPiece", perPiece);
    }

    std::string FindUndefinedPiece(const PieceDefinitions& definitions) const override;
    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition& kind) const override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier& goals, const Piece*,
                       const Piece*) const override;
};

// Large blockers that are nearly broken.
struct TargetEvaluatorMegaBlockers final : TargetEvaluator {
    int baseValue = 0;
    int hpThreshold = 1;  // at most this many hit points or items

    void Members(MemberList& m) override {
        m("baseValue", baseValue);
        m("hpThreshold", hpThreshold);
    }

    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition& kind) const override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                       const Piece*) const override;
};

// The further a block is from the root of its blocker, the better.
struct TargetEvaluatorRetractableBlocker final : TargetEvaluator {
    bool OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) override;
    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition& kind) const override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                       const Piece*) const override;

    const IRetractableBlockerGroups* groups = nullptr;
};

// ---------------------------------------------------------------- other pieces in the same cell
// Pieces in the same cell as a cherry.
struct TargetEvaluatorCherry final : TargetEvaluator {
    int weight = 0;

    void Members(MemberList& m) override { m("weight", weight); }
    bool OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) override;
    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition& kind) const override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                       const Piece*) const override;

    std::optional<PieceTrackingList> cherries;
};

// For goals to cover the whole board. Only seekers that can cover cells are attracted, and only to
// cells that are still bare. Replaces TargetEvaluatorGoalPieces, which would lead them elsewhere.
struct TargetEvaluatorSpreader final : TargetEvaluator {
    bool OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard& beside) override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                       const Piece* attackingPiece, const Piece* payload) const override;

    const SpreaderSystem* spreaderSystem = nullptr;
    const IGravitySystem* gravitySystem = nullptr;
    const TargetEvaluatorGoalPieces* goalPiecesEvaluator = nullptr;  // null if it isn't listed
    int weight = 0;                                                  // value of a bare cell
    std::vector<const PieceDefinition*> goalKinds;  // other kinds can't be goal pieces
};

// ---------------------------------------------------------------- below pieces that must drop
struct DropPiecesEvaluator : TargetEvaluator {
    bool OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) override;
    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition&) const override {
        return dropPieces->Count() > 0 ? EvaluatedPieces::EachPiece : EvaluatedPieces::Never;
    }

    std::optional<PieceTrackingList>
        dropPieces;  // set in OnBoardStart; the list is empty on most boards
};

struct TargetEvaluatorHelpDropPieces final : DropPiecesEvaluator {
    int baseValue = 0;  // right below a drop piece; further down, it's divided by the distance
    int searchDepth = 3;

    void Members(MemberList& m) override {
        m("baseValue", baseValue);
        m("searchDepth", searchDepth);
    }

    int EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                       const Piece*) const override;
};

struct TargetEvaluatorRetractableBlockerBelowDropPieces final : DropPiecesEvaluator {
    int baseValue = 0;

    void Members(MemberList& m) override { m("baseValue", baseValue); }
    int EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                       const Piece*) const override;
};

// ---------------------------------------------------------------- pieces to avoid
// Penalties are added, so they must be negative.
struct TargetEvaluatorAvoidBusyPiece final : TargetEvaluator {
    int penalty = 0;

    void Members(MemberList& m) override { m("penalty", penalty); }
    int EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                       const Piece*) const override;
};

struct TargetEvaluatorAvoidPowers final : TargetEvaluator {
    int penalty = 0;

    void Members(MemberList& m) override { m("penalty", penalty); }
    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition& kind) const override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier& goals, const Piece*,
                       const Piece*) const override;
};
