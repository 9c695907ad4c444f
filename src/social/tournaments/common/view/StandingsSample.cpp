#include "StandingsSample.h"

#include "engine/canvas/text.h"
#include "foundation/text/format.h"

namespace tournaments {
constexpr int samplePlayers = 50, sampleOwnRank = 24, sampleNextRank = 7;

void StandingsSample::Members(MemberList& m) {
    m("standings", standings_);
    m("row", row_);
    m("ownRow", ownRow_);
    m("heading", heading_, "After the first three and the first ten");
}

void StandingsSample::Actions(ActionList& a) {
    a("Show", [this] { Show(); });
    a("Climb", [this] { climbFiber_.Start(standings_->AnimateEntryPosition(sampleNextRank)); });
}

void StandingsSample::Show() {
    struct Rules : LeaderboardList::IRules {
        bool IsEntryPinned(const TournamentLeaderboardEntry& entry) const override {
            return entry.IsLocalUser();
        }
        bool IsEntryCentered(const TournamentLeaderboardEntry&) const override { return false; }
        bool IsEntryAnimated(const TournamentLeaderboardEntry& entry) const override {
            return entry.IsLocalUser();
        }
    };
    LeaderboardEntries entries;
    for (int rank = 1; rank <= samplePlayers; ++rank) {
        const bool isOwn = rank == sampleOwnRank;
        entries.emplace_back("", 1000 - 20 * rank,
                             isOwn ? EntryType::LocalUserSubmitted : EntryType::OtherUser, nullptr);
        entries.back().Rank = entries.back().SortingRank = rank;
    }
    standings_->BuildList<StandingsSampleRow>(
        entries,
        [this](const TournamentLeaderboardEntry& entry) {
            return entry.IsLocalUser() ? ownRow_ : row_;
        },
        [&](int index, StandingsSampleRow& row) {
            const TournamentLeaderboardEntry& entry = entries[std::size_t(index)];
            row.text->Set(Format("{0}: {1}", entry.Rank, entry.Score));
        },
        Rules(), {{3, heading_}, {10, heading_}});
}
}  // namespace tournaments
