#include "TeamCollectionViews.h"

#include "cloud/profiles/PersonRow.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "rewards/core/RewardPackageWidget.h"
#include "social/teams/banners/TeamInfoWidget.h"
#include "social/tournaments/common/view/LeaderboardList.h"
#include "ui/views/widgets/ProgressBars.h"

#include <algorithm>

void TeamCollectionScreen::Actions(ActionList& a) {
    GenericView::Actions(a);
    a("Close", [this] { ActionChosen.Raise(ScreenAction::Close); });
    a("OpenTeams", [this] { ActionChosen.Raise(ScreenAction::OpenTeams); });
}

// ---------------------------------------------------------------- members
void TeamCollectionMemberRow::Members(MemberList& m) {
    m("person", person_);
    m("points", points_);
    m("rank", rank_);
    m("rewards", rewards_);
    m("thimble", thimble_);
    m("ground", background_);
    m("thimbles", thimbleColours_, "Colours for the first places, then for all others");
    m("own", ownColour_, "Background colour of the player's own row");
}

// Members without points get no prize and an ordinary thimble.
void TeamCollectionMemberRow::Show(const tournaments::TournamentLeaderboardEntry& member,
                                   std::shared_ptr<const PresentsRewardPackage> rewards) const {
    person_->Show(member.LeaderboardUser->Name(), member.LeaderboardUser->Avatar());
    points_->Set(std::to_string(member.Score));
    rank_->Set(std::to_string(member.Rank));
    const std::size_t place = std::size_t(std::max(member.Rank, 1) - 1),
                      last = thimbleColours_.size() - 1;
    thimble_->colour = thimbleColours_.at(member.Score < 1 ? last : std::min(place, last));
    background_->colour = member.IsLocalUser() ? ownColour_ : Colour();
    rewards_->SetPackage(member.Score < 1 ? nullptr : std::move(rewards));
}

// ---------------------------------------------------------------- the main view
void TeamCollectionMainView::Members(MemberList& m) {
    TeamCollectionScreen::Members(m);
    m("team", team_);
    m("progress", progress_);
    m("members", members_);
    m("shelves", shelves_);
    m("memberRow", memberRow_);
    m("separator", separator_, "Placed above the first member without points");
}

void TeamCollectionMainView::Show(const teams::Team& team, const TeamCollectionMainViewData& data) {
    team_->Show(team);
    int seen = 0;
    for (const TeamCollectionMilestoneData& shelf : data.Milestones) seen += shelf.LastSeenProgress;
    barFiber_.Start(
        progress_->AnimateProgressBarValue(seen, data.AccumulatedPoints, data.GoalPoints));
    ShowMembers(data);
    if (shelves_) shelves_->Show(data.Milestones);
}

namespace {
struct PinnedOwnRowRules : tournaments::LeaderboardList::IRules {
    using Entry = tournaments::TournamentLeaderboardEntry;
    bool IsEntryPinned(const Entry& entry) const override { return entry.IsLocalUser(); }
    bool IsEntryCentered(const Entry&) const override { return false; }
    bool IsEntryAnimated(const Entry&) const override { return false; }
};
}  // namespace

void TeamCollectionMainView::ShowMembers(const TeamCollectionMainViewData& data) const {
    const auto& all = data.Standings->Entries();
    const auto contributors = std::ranges::count_if(all, [](const auto& one) { return one.Score; });
    const auto rewardsOf = [&](int rank) -> std::shared_ptr<const PresentsRewardPackage> {
        if (rank < 1 || rank > int(data.LeaderboardRewards.size())) return nullptr;
        return std::make_shared<PresentsRewardPackage>(
            data.LeaderboardRewards[std::size_t(rank) - 1]);
    };
    members_->BuildList<TeamCollectionMemberRow>(
        all, [this](const auto&) { return memberRow_; },
        [&](int index, TeamCollectionMemberRow& row) {
            const auto& member = all[std::size_t(index)];
            row.Show(member, rewardsOf(member.Rank));
            if (index == contributors) PutSeparatorAbove(row.Owner());
        },
        PinnedOwnRowRules());
}

void TeamCollectionMainView::PutSeparatorAbove(const Node& row) const {
    Node& separator = *separator_.Copy(*row.Parent());
    separator.SetLayerRecursively(row.layer);
    separator.SetIndex(row.Index());
}

// ---------------------------------------------------------------- in other views
void TeamCollectionLeaveTeamWidget::Members(MemberList& m) { m("visuals", visuals_); }

void TeamCollectionConsequenceToken::Members(MemberList& m) { m("amount", amountLabel_); }
void TeamCollectionConsequenceToken::SetScore(int score) const {
    amountLabel_->Set(std::to_string(score));
}
