#include "TeamScreen.h"

#include "engine/canvas/text.h"
#include "social/teams/Team.h"
#include "social/teams/banners/TeamInfoWidget.h"
#include "social/teams/lists/TeamListWidget.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ChoiceWidgets.h"

namespace teams {
void TeamScreen::Actions(ActionList& a) {
    const auto add = [&](const char* name, Wish wish) {
        a(name, [this, wish] { Wished.Raise(wish); });
    };
    add("Close", Wish::Close);
    add("Yes", Wish::Yes);
    add("No", Wish::No);
    add("Continue", Wish::Continue);
    add("Edit", Wish::Edit);
    add("Leave", Wish::Leave);
    add("Join", Wish::Join);
    add("Search", Wish::Search);
    add("Save", Wish::Save);
    add("ChangeBanner", Wish::ChangeBanner);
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
    m("edit", edit_, "Only for its owner");
    m("join", join_);
    m("members", members_);
}

void AboutTeamView::Show(Shown what) const {
    loading_->SetActive(what == Shown::Loading);
    error_->SetActive(what == Shown::Error);
    team_->SetActive(what == Shown::Team);
}

void AboutTeamView::ShowOwnerButtons(bool isOwner) const { edit_->SetActive(isOwner); }

void AboutTeamView::EnableJoinButton(bool enabled) const {
    enabled ? join_->EnableButton() : join_->DisableButton();
}
}  // namespace teams
