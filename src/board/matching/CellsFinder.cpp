#include "CellsFinder.h"

#include "board/attacks/Health.h"
#include "board/goals/IGoalsTracker.h"
#include "board/model/Cell.h"
#include "foundation/collections/contains.h"
#include "foundation/log/log.h"

#include <algorithm>

void CellsFinderFilter::Members(MemberList& m) {
    m("mandatoryComponents", mandatoryComponents);
    m("forbiddenComponents", forbiddenComponents);
    m("ignoreCellsWithBusyUpperMainLayer", ignoreCellsWithBusyUpperMainLayer);
    m("ignoreActiveGoalsPiece", ignoreActiveGoalsPiece);
}

void CellsFinderFilter::OnMembersRead() {
    static constexpr LogCategory cellsFinder{"CellsFinder"};
    for (auto* const names : {&mandatoryComponents, &forbiddenComponents})
        std::erase_if(*names, [](const std::string& name) {
            if (Kinds<PieceComponent>::Table().Find(name)) return false;
            if (name != "None")
                Log::Warning(cellsFinder, "Unknown component \"{0}\" in a filter for cells", name);
            return true;
        });
}

static bool HasComponentNamed(const Piece& piece, std::string_view name) {
    return std::ranges::any_of(piece.Definition().IterateComponents(), [&](const auto& held) {
        const PieceComponent& component = *held;
        return Kinds<PieceComponent>::Table().FindId(typeid(component)) == name;
    });
}

bool CellsFinderFilter::Accepts(const Cell& cell, const IGoalsTracker& goals) const {
    const Piece* const piece = cell.GetPiece();
    if (!piece || !piece->Cell() || piece->IsBusy()) return false;
    if (ignoreCellsWithBusyUpperMainLayer && cell.HasPieceAboveMainLayer()) return false;
    if (ignoreActiveGoalsPiece && goals.HasActiveGoal(*piece)) return false;
    const auto has = [&](const std::string& name) { return HasComponentNamed(*piece, name); };
    return std::ranges::all_of(mandatoryComponents, has) &&
           std::ranges::none_of(forbiddenComponents, has);
}

static int HitPointsIn(const Cell* cell) {
    const auto* const health = cell->GetPiece()->GetState<HealthState>();
    return health ? health->HitPoints() : 0;
}

std::vector<Cell*> CellsFinderFilters::FindCells(const std::vector<Cell*>& possibleCells,
                                                 const IGoalsTracker& goals) const {
    for (const CellsFinderFilter& filter : filters) {
        std::vector<Cell*> found;
        std::ranges::copy_if(possibleCells, std::back_inserter(found),
                             [&](const Cell* cell) { return filter.Accepts(*cell, goals); });
        if (found.empty()) continue;
        if (Contains(filter.mandatoryComponents, "Health")) {
            const int least = HitPointsIn(*std::ranges::min_element(found, {}, HitPointsIn));
            std::erase_if(found, [&](const Cell* cell) { return HitPointsIn(cell) > least; });
        }
        return found;
    }
    return {};
}
