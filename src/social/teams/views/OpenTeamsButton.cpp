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
        if (services_) services_->flow.Run();
    });
}

void OpenTeamsButton::Inject(const OpenTeamsButtonServices& services,
                             IConfigurationRepository& configuration) {
    services_ = &services;
    const auto follow = [this](Event<>& event) {
        connections_.push_back(event.Connect([this] { Refresh(); }));
    };
    follow(configuration.ConfigurationUpdated);
    follow(services_->progression.ProgressChanged);
    follow(services_->account.TeamChanged);
    follow(services_->events.TeamChangedSinceLastSync);
    // Hides the banner at once, because the old team stays stored until the next synchronisation.
    connections_.push_back(
        services_->events.PlayerLeftTeam.Connect([this] { info_->ShowBanner(""); }));
    Refresh();
}

void OpenTeamsButton::OnEnabled() {
    if (services_) Refresh();
}

void OpenTeamsButton::Refresh() const {
    pivot_->SetActive(services_->access.IsAvailable());
    info_->ShowBanner(services_->account.MyTeam().Banner());
}
}  // namespace teams
