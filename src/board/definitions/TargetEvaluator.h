// Says what a piece is worth to a seeker. content/TargetEvaluators.json lists those that count; the
// sum of all their answers decides.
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

// About which pieces of a kind an evaluator has to be asked, as things are now.
enum class Asked { Never, OneOfAColour, EachPiece };

// Each board makes its own from the list. Rooms register their kinds in their Register…():
// Kinds<TargetEvaluator>::Add<RocketBlockerTargetEvaluator>("RocketBlocker").
struct TargetEvaluator {
    virtual ~TargetEvaluator() = default;
    virtual void Members(MemberList&) {}
    virtual void OnMembersRead() {}

    // The piece that it names and nobody has defined, or nothing.
    virtual std::string FindMissing(const PieceDefinitions&) const { return {}; }

    // Look up here what you ask later, also of the evaluators beside this one. False: it has
    // nothing to judge on this board, and isn't asked again.
    virtual bool OnBoardStart(IGameBoard&, const TargetEvaluatorsOfBoard&) { return true; }

    // A search asks it no more often than that.
    virtual Asked AskAbout(const PieceDefinition&) const { return Asked::EachPiece; }

    // The payload is what the seeker carries, if anything.
    virtual int EvaluateTarget(const Piece& piece, const IGoalClassifier& goals,
                               const Piece* attackingPiece, const Piece* payload) const = 0;
};
