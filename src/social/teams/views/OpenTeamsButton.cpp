#include "OpenTeamsButton.h"

#include "ITeamsAccessState.h"
#include "boot/configuration/IConfigurationRepository.h"
#include "level/next/IMainProgressionModel.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/TeamEvents.h"
#include "social/teams/banners/TeamInfoWidget.h"

namespace teams {
void OpenTeamsButton::Members(MemberList& m) {
    m("pivot", pivot_, "Parent of everything that is visible");
    m("info", info_);
}

void OpenTeamsButton::Actions(ActionList& a) {
    a("InvokeClicked", [this] {
        if (s_) s_->flow.Run();
    });
}

void OpenTeamsButton::Inject(const OpenTeamsButtonServices& services,
                             IConfigurationRepository& configuration) {
    s_ = &services;
    const auto follow = [this](Event<>& event) {
        heard_.push_back(event.Connect([this] { Refresh(); }));
    };
    follow(configuration.ConfigurationUpdated);
    follow(s_->progression.ProgressChanged);
    follow(s_->account.TeamChanged);
    follow(s_->events.TeamChangedSinceLastSync);
    // Hides the banner at once, because the old team stays stored until the next synchronisation.
    heard_.push_back(s_->events.PlayerLeftTeam.Connect([this] { info_->ShowBanner(""); }));
    Refresh();
}

void OpenTeamsButton::OnEnabled() {
    if (s_) Refresh();
}

void OpenTeamsButton::Refresh() const {
    pivot_->SetActive(s_->access.IsAvailable());
    info_->ShowBanner(s_->account.MyTeam().Banner());
}
}  // namespace teams
