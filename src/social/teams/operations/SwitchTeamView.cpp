/*
 * Connects the view's parts and its two buttons to their names, and fills in both teams and the
 * loss.
 */
#include "SwitchTeamView.h"

#include "IDialogDisplayer.h"
#include "engine/canvas/text.h"
#include "social/teams/Team.h"
#include "social/teams/banners/TeamInfoWidget.h"

namespace teams {
void SwitchTeamView::Members(MemberList& m) {
    m("current", current_);
    m("new", new_);
    m("loss", loss_);
}

void SwitchTeamView::Actions(ActionList& a) {
    a("Yes", [this] { YesPressed.Raise(); });
    a("No", [this] { NoPressed.Raise(); });
}

void SwitchTeamView::Show(const SwitchTeamInfo& teams) const {
    // The widget shows a Team, so one is made with just a name and a banner.
    current_->Show(Team({.Name = teams.CurrentTeamName, .Banner = teams.CurrentTeamBanner}));
    new_->Show(Team({.Name = teams.NewTeamName, .Banner = teams.NewTeamBanner}));
    loss_->Set(teams.Loss);
}
}  // namespace teams
