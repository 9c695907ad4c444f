#include "LeaderboardList.h"

#include "engine/canvas/scroll_view.h"
#include "foundation/time/clock.h"
#include "ui/views/widgets/layout/ScrollWidgets.h"

#include <algorithm>

namespace tournaments {
void LeaderboardList::Members(MemberList& m) {
    m("list", list_);
    m("pin", pin_, "Keeps the player's row in sight");
    m("translateDuration", translateDuration_);
    m("translateCurve", translateCurve_);
}

void LeaderboardList::Build(const LeaderboardEntries& entries, const TemplateOf& templateOf,
                            const std::function<void(int, Node&)>& initialize, const IRules& rules,
                            std::vector<Insert> inserts) {
    Node& rows = list_->Content();
    for (Node* const old : rows.Children()) old->Destroy();
    std::ranges::stable_sort(inserts, {}, &Insert::InsertAfterRank);
    inserts_ = inserts;
    indexToAnimate_ = -1;
    const int first = int(rows.Children().size());  // the old ones go at the end of the frame
    Node* centred = nullptr;
    for (std::size_t i = 0; i < entries.size(); ++i) {
        const TournamentLeaderboardEntry& entry = entries[i];
        Node& row = *templateOf(entry).Copy(rows);
        row.SetLayerBelow(Owner().layer);
        if (rules.IsEntryPinned(entry)) pin_->Initialize(row);
        if (rules.IsEntryAnimated(entry)) indexToAnimate_ = row.Index() - first;
        if (rules.IsEntryCentered(entry) || (!centred && rules.IsEntryAnimated(entry)))
            centred = &row;
        initialize(int(i), row);
        const bool isLast = i + 1 == entries.size();
        AddInserts(inserts, entry.SortingRank,
                   isLast ? std::numeric_limits<int>::max() : entries[i + 1].SortingRank);
    }
    if (centred) list_->Show(*centred);
}

// Nothing where the rank doesn't change.
void LeaderboardList::AddInserts(std::vector<Insert>& left, int fromRank, int beforeRank) {
    std::erase_if(left, [&](const Insert& insert) {
        if (insert.InsertAfterRank < fromRank || insert.InsertAfterRank >= beforeRank) return false;
        insert.element.Copy(list_->Content())->SetLayerBelow(Owner().layer);
        return true;
    });
}

int LeaderboardList::GetListIndexForRank(int rank) const {
    return rank - 1 + int(std::ranges::count_if(inserts_, [rank](const Insert& insert) {
               return insert.InsertAfterRank < rank;
           }));
}

Routine LeaderboardList::AnimateEntryPosition(int toRank) {
    return Climb(*this, GetListIndexForRank(toRank));
}

// All rows between both places make room.
Routine LeaderboardList::Climb(Ref<LeaderboardList> list, int toIndex) {
    const std::vector<Node*> rows = list->list_->Content().Children();
    const int from = std::exchange(list->indexToAnimate_, toIndex);
    if (from < 0 || from >= int(rows.size()) || toIndex >= int(rows.size())) co_return;
    std::vector<std::pair<Ref<Node>, float>> ways;
    for (Node* const row : rows) ways.emplace_back(*row, row->WorldPosition().y);
    rows[std::size_t(from)]->SetIndex(toIndex);
    for (auto& [row, way] : ways) way = (way - row->WorldPosition().y) / row->WorldScale().y;
    for (float time = 0; list; time += frameClock.step) {
        const float part = std::min(time / list->translateDuration_, 1.0f);
        for (const auto& [row, way] : ways)
            if (row) row->position.y = way * (1 - list->translateCurve_(part));
        list->list_->Show(*rows[std::size_t(from)]);
        if (part >= 1) co_return;
        co_yield NextStep;
    }
}
}  // namespace tournaments
