#include "TripleMatchLevel.h"

#include "PieceKinds.h"
#include "foundation/text/format.h"

#include <algorithm>

namespace heap {
int& PieceCounts::operator[](const std::string& id) {
    const auto found = std::ranges::find(*this, id, &value_type::first);
    return found != end() ? found->second : emplace_back(id, 0).second;
}

void TripleMatchLevel::Members(MemberList& m) {
    m("goals", goals, "Triples of each kind that have to be collected");
    m("others", others, "Triples that are only in the way");
    m("seconds", seconds, "Without this, there is no clock");
    m("lesson", lesson);
    m("layout", layout);
    m("goalsBelow", goalsBelow);
    for (const std::string& fault : FindErrors()) m.ReportError(fault);
}

std::vector<std::string> TripleMatchLevel::FindErrors() const {
    constexpr int most = 40;  // triples: there is no room and no time for more
    std::vector<std::string> faults;
    int triples = 0;
    for (const PieceCounts* const counts : {&goals, &others})
        for (const auto& [id, count] : *counts) {
            if (!FindPieceKind(id))
                faults.push_back(Format("there is no thing \"{0}\"", id));
            else if (count < 1 || count > most)
                faults.push_back(Format("\"{0}\": 1 to {1} triples expected", id, most));
            else
                triples += count;
        }
    if (triples > most) faults.push_back(Format("there are more than {0} triples", most));
    return faults;
}

static void AddPieces(PieceCounts& all, const PieceCounts& triples) {
    for (const auto& [id, count] : triples)
        all.emplace_back(id, count * TripleMatchLevel::pieceMultiplier);
}

PieceCounts TripleMatchLevel::IteratePiecesToSpawn() const {
    PieceCounts all = IterateGoals();
    AddPieces(all, others);
    return all;
}

PieceCounts TripleMatchLevel::IterateGoals() const {
    PieceCounts all;
    AddPieces(all, goals);
    return all;
}
}  // namespace heap
