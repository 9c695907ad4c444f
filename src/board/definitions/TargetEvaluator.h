// Rates how much a piece is worth to a seeker. The values from all evaluators in
// content/TargetEvaluators.json are added up.
#pragma once
#include "foundation/records/members.h"

#include <memory>
#include <string>
#include <vector>

class IGameBoard;
class Piece;
class PieceDefinition;
class PieceDefinitions;
struct IGoalClassifier;

struct PieceValue {
    std::string piece;  // id
    int value = 0;

    void Members(MemberList& m) {
        m("piece", piece);
        m("value", value);
    }
};

struct TargetEvaluator;
using TargetEvaluatorsOfBoard = std::vector<std::unique_ptr<TargetEvaluator>>;

// Which pieces of a kind an evaluator currently has to judge. With OneOfAColour, the value of one
// piece is used for all of the same kind and colour, so it mustn't depend on cells or hit points.
enum class EvaluatedPieces { Never, OneOfAColour, EachPiece };

// Each board makes its own evaluators from content/TargetEvaluators.json. Rooms register their
// classes in their Register…():
// Kinds<TargetEvaluator>::Add<RocketBlockerTargetEvaluator>("RocketBlocker").
struct TargetEvaluator {
    virtual ~TargetEvaluator() = default;
    virtual void Members(MemberList&) {}
    virtual void OnMembersRead() {}

    // The id of the first piece that this evaluator names but that isn't defined, or an empty
    // string.
    virtual std::string FindUndefinedPiece(const PieceDefinitions&) const { return {}; }

    // Look up here whatever EvaluateTarget needs, including other evaluators. Return false if there
    // is nothing to judge on this board; the evaluator is then never asked again.
    virtual bool OnBoardStart(IGameBoard&, const TargetEvaluatorsOfBoard&) { return true; }

    // Tells searches for which pieces of a definition they must call EvaluateTarget.
    virtual EvaluatedPieces GetEvaluatedPieces(const PieceDefinition&) const {
        return EvaluatedPieces::EachPiece;
    }

    // payload is the piece that the seeker carries, or null.
    virtual int EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                               const Piece* attackingPiece, const Piece* payload) const = 0;
};
