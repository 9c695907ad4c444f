// A level's file. It gives the amounts of things in triples.
#pragma once
#include "foundation/records/members.h"

#include <string>
#include <utility>
#include <vector>

namespace heap {
// An amount for each kind of piece, in the order of the file.
struct PieceCounts : std::vector<std::pair<std::string, int>> {
    using vector::vector;
    using mapped_type = int;
    int& operator[](const std::string& id);
};

NAMED_ENUM(PieceLayout, Random, GroupedGrid)
// Each is the step of an overlay in TripleMatchGameView.json. Steps without one are skipped.
NAMED_ENUM(TutorialStep, Goals, CollectThreeSlots, DontFillSlots, TapPiece, TimeLimit)

struct TripleMatchLevel {
    static constexpr int pieceMultiplier = 3;

    PieceCounts goals, others;
    int seconds = 0;  // below 1 there is no clock
    std::vector<TutorialStep> lesson;
    PieceLayout layout = PieceLayout::Random;
    bool goalsBelow = false;  // the things to collect start below all others

    void Members(MemberList& m);
    std::vector<std::string> FindErrors() const;

    // The number of pieces of each kind, goals first.
    PieceCounts IteratePiecesToSpawn() const;
    PieceCounts IterateGoals() const;
};
}  // namespace heap
