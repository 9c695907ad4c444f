// Shows standings on a "ui/List". The player's row stays in sight, headings can separate ranks, and
// a row can climb to another place.
//
//   list.BuildList<Row>(board.Entries(), [](const auto&) { return "Eoc/Row"; },
//                       [&](int index, Row& row) { row.Show(board.Entries()[index]); }, rules,
//                       {{3, "Eoc/Others"}});
#pragma once
#include "engine/node/template_path.h"
#include "foundation/values/curve.h"
#include "social/tournaments/common/ITournamentLeaderboard.h"

class ScrollView;
class VerticalLayoutStickyElement;

namespace tournaments {
class LeaderboardList : public Component {
public:
    // An element after the rows with this rank. It never splits rows of equal rank, and is left out
    // if it would come before the first row.
    struct Insert {
        int InsertAfterRank;
        TemplatePath element;
    };

    struct IRules {
        virtual ~IRules() = default;
        virtual bool IsEntryPinned(const TournamentLeaderboardEntry& entry) const = 0;
        virtual bool IsEntryCentered(const TournamentLeaderboardEntry& entry) const = 0;
        virtual bool IsEntryAnimated(const TournamentLeaderboardEntry& entry) const = 0;
    };

    using TemplateOf = std::function<TemplatePath(const TournamentLeaderboardEntry& entry)>;

    void Members(MemberList& m) override;
    void OnEndOfFrame() override;

    // Builds rows in the order of the entries. Component is part of the row's template.
    template <class Component>
    void BuildList(const LeaderboardEntries& entries, const TemplateOf& templateOf,
                   const std::function<void(int index, Component& component)>& initialize,
                   const IRules& rules, std::vector<Insert> inserts = {}) {
        Build(
            entries, templateOf,
            [&](int index, Node& row) { initialize(index, *row.Find<Component>()); }, rules,
            std::move(inserts));
    }

    // Moves the row that the rules have chosen.
    Routine AnimateEntryPosition(int toRank);
    int GetListIndexForRank(int rank) const;

private:
    void Build(const LeaderboardEntries& entries, const TemplateOf& templateOf,
               const std::function<void(int, Node&)>& initialize, const IRules& rules,
               std::vector<Insert> inserts);
    void AddInserts(std::vector<Insert>& left, int fromRank, int beforeRank);
    void Centre(const Node& row, float displacedBy = 0);
    static Routine Climb(Ref<LeaderboardList> list, int toIndex);

    Ref<ScrollView> list_;
    Ref<VerticalLayoutStickyElement> stickyElement_;
    float translateDuration_ = 0.5f;
    Curve translateCurve_;
    std::vector<Insert> inserts_;
    int indexToAnimate_ = -1;
    Ref<Node> rowToCentre_;  // centred at the end of the frame, once the rows have their places
};
}  // namespace tournaments
