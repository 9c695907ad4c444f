#include "TeamScreen.h"

#include "engine/canvas/text.h"
#include "social/teams/Team.h"
#include "social/teams/banners/TeamInfoWidget.h"
#include "social/teams/lists/TeamListWidget.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ChoiceWidgets.h"

namespace teams {
void TeamScreen::Actions(ActionList& a) {
    const auto add = [&](const char* name, ScreenAction wish) {
        a(name, [this, wish] { ActionChosen.Raise(wish); });
    };
    add("Close", ScreenAction::Close);
    add("Yes", ScreenAction::Yes);
    add("No", ScreenAction::No);
    add("Continue", ScreenAction::Continue);
    add("Edit", ScreenAction::Edit);
    add("Leave", ScreenAction::Leave);
    add("Join", ScreenAction::Join);
    add("Search", ScreenAction::Search);
    add("Save", ScreenAction::Save);
    add("ChangeBanner", ScreenAction::ChangeBanner);
}

void TeamView::Members(MemberList& m) {
    m("tabSets", tabSets_);
    m("title", title_);
    m("info", info_);
}

void TeamView::UpdateTeamInfo(const Team& team) const {
    info_->Show(team);
    if (!team.Exists()) title_->Set(L::Get("Teams"));
}

void LeaveView::Members(MemberList& m) {
    m("message", message_);
    m("info", info_);
}

void LeaveView::SetMessageText(std::string text) const { message_->Set(std::move(text)); }

void AboutTeamView::Members(MemberList& m) {
    m("loading", loading_);
    m("error", error_);
    m("team", team_);
    m("info", info_);
    m("edit", editButton_, "Only for its owner");
    m("join", joinButton_);
    m("members", members_);
}

void AboutTeamView::Show(Shown what) const {
    loading_->SetActive(what == Shown::Loading);
    error_->SetActive(what == Shown::Error);
    team_->SetActive(what == Shown::Team);
}

void AboutTeamView::ShowOwnerButtons(bool isOwner) const { editButton_->SetActive(isOwner); }

void AboutTeamView::EnableJoinButton(bool enabled) const {
    enabled ? joinButton_->EnableButton() : joinButton_->DisableButton();
}
}  // namespace teams
