// A list of standings on a "ui/List": the player's row stays in sight, headings stand between
// ranks, and a row can climb to another place.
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
    // Behind the rows of that rank. It's left out before the first row, and never parts equals.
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

    // In the order of the entries; the component is one of the row's.
    template <class Component>
    void BuildList(const LeaderboardEntries& entries, const TemplateOf& templateOf,
                   const std::function<void(int index, Component& component)>& initialize,
                   const IRules& rules, std::vector<Insert> inserts = {}) {
        Build(
            entries, templateOf,
            [&](int index, Node& row) { initialize(index, *row.Find<Component>()); }, rules,
            std::move(inserts));
    }

    // Of the row that the rules have chosen.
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
    Ref<VerticalLayoutStickyElement> pin_;
    float translateDuration_ = 0.5f;
    Curve translateCurve_;
    std::vector<Insert> inserts_;
    int indexToAnimate_ = -1;
    Ref<Node> toCentre_;  // once the rows have their places
};
}  // namespace tournaments
