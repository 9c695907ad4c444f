// The views of the team event: the main view with the shelves and the members' points, and those
// for players who have no team or have left it.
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
    enum class ScreenAction { Close, OpenTeams };
    Event<ScreenAction> ActionChosen;
};

// A row for a member, with their rank and the prize that it brings at the end of the run.
class TeamCollectionMemberRow : public Component {
public:
    void Members(MemberList& m) override;
    void Show(const tournaments::TournamentLeaderboardEntry& member,
              std::shared_ptr<const PresentsRewardPackage> rewards) const;

private:
    Ref<PersonRow> person_;
    Ref<Text> points_, rank_;
    Ref<RewardPackageWidget> rewards_;
    Ref<Image> thimble_, background_;
    std::vector<Colour> thimbleColours_;
    Colour ownColour_;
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
    bool AwaitsAnswer() const override { return !shelves_ || shelves_->IsIdle(); }
    // Shows the current state. The view isn't refreshed while it's open.
    void Show(const teams::Team& team, const TeamCollectionMainViewData& data);
    // Null if the theme has no shelves.
    const Ref<TeamCollectionShelves>& Shelves() const { return shelves_; }

private:
    void ShowMembers(const TeamCollectionMainViewData& data) const;
    void PutSeparatorAbove(const Node& row) const;

    Ref<teams::TeamInfoWidget> team_;
    Ref<ProgressBarWidget> progress_;
    Ref<tournaments::LeaderboardList> members_;
    Ref<TeamCollectionShelves> shelves_;
    TemplatePath memberRow_, separator_;
    Fiber barFiber_;
};

// A warning in the views for leaving a team: the player would lose what the team has collected.
class TeamCollectionLeaveTeamWidget : public Component {
public:
    void Members(MemberList& m) override;
    void ChangeVisibility(bool shouldShow) const { visuals_->SetActive(shouldShow); }

private:
    Ref<Node> visuals_;
};

// Shows what the player would lose by giving up a level.
struct TeamCollectionConsequenceToken : Component {
    void Members(MemberList& m) override;
    void SetScore(int score) const;

private:
    Ref<Text> amountLabel_;
};
