// The event's screens: what the team has gathered and who has brought how much, and what is said to
// players without a team.
#pragma once
#include "TeamCollectionShelves.h"
#include "engine/node/template_path.h"
#include "foundation/values/colour.h"
#include "social/tournaments/common/ITournamentLeaderboard.h"
#include "ui/views/stack/GenericView.h"

class Image;
class PersonRow;
class ProgressBarWidget;
class RewardPackageWidget;
class Text;
namespace teams {
class Team;
class TeamInfoWidget;
}  // namespace teams
namespace tournaments {
class LeaderboardList;
}

class TeamCollectionScreen : public GenericView {
public:
    void Actions(ActionList& a) override;
    enum class Wish { Close, OpenTeams };
    Event<Wish> Wished;
};

// A member, with the place in the team and what that pays at the end.
class TeamCollectionMemberRow : public Component {
public:
    void Members(MemberList& m) override;
    void Show(const tournaments::TournamentLeaderboardEntry& member,
              std::shared_ptr<const PresentsRewardPackage> rewards) const;

private:
    Ref<PersonRow> person_;
    Ref<Text> points_, rank_;
    Ref<RewardPackageWidget> rewards_;
    Ref<Image> thimble_, ground_;
    std::vector<Colour> thimbles_;
    Colour own_;
};

struct TeamCollectionMainViewData {
    std::shared_ptr<tournaments::ITournamentLeaderboard> Standings;
    std::vector<PresentsRewardPackage> LeaderboardRewards;
    TeamCollectionMilestoneComponentData Milestones;
    int AccumulatedPoints = 0, GoalPoints = 0;
};

class TeamCollectionMainView : public TeamCollectionScreen {
public:
    void Members(MemberList& m) override;
    bool AwaitsAnswer() const override { return !shelves_ || shelves_->IsAtRest(); }
    // A picture of this moment: it isn't refreshed while it is open.
    void Show(const teams::Team& team, const TeamCollectionMainViewData& data);
    const Ref<TeamCollectionShelves>& Shelves() const { return shelves_; }  // not in every look

private:
    void ShowMembers(const TeamCollectionMainViewData& data) const;
    void PutSeparatorAbove(const Node& row) const;

    Ref<teams::TeamInfoWidget> team_;
    Ref<ProgressBarWidget> progress_;
    Ref<tournaments::LeaderboardList> members_;
    Ref<TeamCollectionShelves> shelves_;
    TemplatePath memberRow_, separator_;
    Fiber bar_;
};

// Warns in views that lead out of the team: what the team has gathered is lost for the player.
class TeamCollectionLeaveTeamWidget : public Component {
public:
    void Members(MemberList& m) override;
    void ChangeVisibility(bool shouldShow) const { visuals_->SetActive(shouldShow); }

private:
    Ref<Node> visuals_;
};

// What giving up a level would lose.
struct TeamCollectionConsequenceToken : Component {
    void Members(MemberList& m) override;
    void SetScore(int score) const;

private:
    Ref<Text> amountLabel_;
};
