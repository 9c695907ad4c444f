// The base class of views about teams. Their buttons report what the player wants.
#pragma once
#include "foundation/events/event.h"
#include "social/teams/banners/TeamInfoWidget.h"
#include "social/teams/lists/TeamListWidget.h"
#include "ui/views/stack/GenericView.h"

class GrayableButton;
class Text;

namespace teams {
class Team;

enum class ScreenAction { Close, Yes, No, Continue, Edit, Leave, Join, Search, Save, ChangeBanner };

class TeamScreen : public GenericView {
public:
    void Actions(ActionList& a) override;
    Event<ScreenAction> ActionChosen;
};

// The team window. Its tabs depend on the player's level and team: see OpenTeamViewFlow.
class TeamView : public TeamScreen {
public:
    void Members(MemberList& m) override;
    Node& TabSetsParent() const { return *tabSets_; }
    void UpdateTeamInfo(const Team& team) const;  // without a team, the title is just "Teams"
    const TeamInfoWidget& Info() const { return *info_; }

private:
    Ref<Node> tabSets_;
    Ref<Text> title_;
    Ref<TeamInfoWidget> info_;
};

class LeaveView : public TeamScreen {
public:
    void Members(MemberList& m) override;
    void SetMessageText(std::string text) const;
    const TeamInfoWidget& Info() const { return *info_; }

private:
    Ref<Text> message_;
    Ref<TeamInfoWidget> info_;
};

// Shows one team: the player's own, with a button for leaving it, or another one with its members.
class AboutTeamView : public TeamScreen {
public:
    void Members(MemberList& m) override;

    enum class Shown { Loading, Error, Team };
    void Show(Shown what) const;
    const TeamInfoWidget& Info() const { return *info_; }
    void ShowOwnerButtons(bool isOwner) const;
    void EnableJoinButton(bool enabled) const;
    TeamListWidget& MemberRows() const { return *members_; }

private:
    Ref<Node> loading_, error_, team_, editButton_;
    Ref<TeamInfoWidget> info_;
    Ref<GrayableButton> joinButton_;
    Ref<TeamListWidget> members_;
};
}  // namespace teams
