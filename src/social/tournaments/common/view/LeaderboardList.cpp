#include "LeaderboardList.h"

#include "engine/canvas/scroll_view.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "ui/views/widgets/layout/ScrollWidgets.h"

#include <algorithm>

namespace tournaments {
void LeaderboardList::Members(MemberList& m) {
    m("list", list_);
    m("pin", stickyElement_, "Keeps the player's row in sight");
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
    const int first = int(rows.Children().size());  // old rows stay until the end of the frame
    rowToCentre_ = {};
    for (std::size_t i = 0; i < entries.size(); ++i) {
        const TournamentLeaderboardEntry& entry = entries[i];
        Node& row = *templateOf(entry).Copy(rows);
        row.SetLayerRecursively(Owner().layer);
        if (rules.IsEntryPinned(entry)) stickyElement_->Initialize(row);
        if (rules.IsEntryAnimated(entry)) indexToAnimate_ = row.Index() - first;
        if (rules.IsEntryCentered(entry) || (!rowToCentre_ && rules.IsEntryAnimated(entry)))
            rowToCentre_ = row;
        initialize(int(i), row);
        const bool isLast = i + 1 == entries.size();
        AddInserts(inserts, entry.SortingRank,
                   isLast ? std::numeric_limits<int>::max() : entries[i + 1].SortingRank);
    }
}

void LeaderboardList::OnEndOfFrame() {
    if (rowToCentre_) Centre(*std::exchange(rowToCentre_, {}));
}

void LeaderboardList::Centre(const Node& row, float displacedBy) {
    const Node& content = list_->Content();
    const float height = content.Parent()->GetRectangle().Size().y,
                hidden = content.GetRectangle().Size().y - height,
                middle = row.GetRectangle().AreaInParent().Middle().y + displacedBy;
    if (hidden > 0)
        list_->SetScrollPosition({0, std::clamp((middle - height / 2) / hidden, 0.0f, 1.0f)});
}

// Adds nothing between rows of equal rank.
void LeaderboardList::AddInserts(std::vector<Insert>& left, int fromRank, int beforeRank) {
    std::erase_if(left, [&](const Insert& insert) {
        if (insert.InsertAfterRank < fromRank || insert.InsertAfterRank >= beforeRank) return false;
        insert.element.Copy(list_->Content())->SetLayerRecursively(Owner().layer);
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

// Moves the rows in between out of the way, and scrolls along.
Routine LeaderboardList::Climb(Ref<LeaderboardList> list, int toIndex) {
    const std::vector<Node*> rows = list->list_->Content().Children();
    const int from = std::exchange(list->indexToAnimate_, toIndex);
    if (from < 0 || from >= int(rows.size()) || toIndex >= int(rows.size())) co_return;
    const Ref<Node> climber = *rows[std::size_t(from)];
    const auto heightOf = [](const Node& row) { return row.GetRectangle().AreaInParent().y; };
    std::vector<std::pair<Ref<Node>, float>> ways;
    for (Node* const row : rows) ways.emplace_back(*row, heightOf(*row));
    climber->SetIndex(toIndex);
    for (auto& [row, way] : ways) way -= heightOf(*row);
    co_yield OnExit([pin = list->stickyElement_] {
        if (pin) pin->SetEnabled(true);
    });
    list->stickyElement_->SetEnabled(false);
    co_yield FiberAnimation::Animate(list->translateDuration_, list->translateCurve_,
                                     [=](float part) {
                                         if (!list || !climber) return;
                                         for (const auto& [row, way] : ways)
                                             if (row) row->position.y = way * (1 - part);
                                         list->Centre(*climber, climber->position.y);
                                     });
}
}  // namespace tournaments
