#include "TabContents.h"

#include "TeamForm.h"
#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/TeamEvents.h"
#include "social/teams/cloud/TeamSynchronizer.h"
#include "social/teams/operations/ITeamOperations.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ChoiceWidgets.h"

namespace teams {
static std::string GetLoadingErrorText() {
    return L::Get("Failed to load teams. Please try again later.");
}

// ---------------------------------------------------------------- before teams open
void AboutTab::Members(MemberList& m) { m("text", text_); }

void AboutTab::Inject(const TeamScreens& screens) {
    text_->Set(Format(L::Get("Teams open at level {0}."),
                      GetHumanNumber(screens.Services().details.MinRequiredLevel())));
}

// ---------------------------------------------------------------- the player's team
void OverviewTab::Members(MemberList& m) {
    m("list", list_);
    m("memberCount", memberCount_);
    m("popup", popup_);
}

void OverviewTab::Actions(ActionList& a) {
    a("About", [this] {
        if (aboutFiber_.IsTerminated())
            aboutFiber_.Start(screens_->ShowAboutTeamView(services_->account.MyTeam().Id()));
    });
    a("Remove", [this] {
        HidePopup();
        if (pressedMember_ && removeFiber_.IsTerminated())
            removeFiber_.Start(Remove(*pressedMember_));
    });
    a("HidePopup", [this] { HidePopup(); });
}

void OverviewTab::Inject(const TeamScreens& screens) {
    screens_ = &screens;
    services_ = &screens.Services();
    rows_ = MemberRows(*list_, services_->account.MyProfileId());
    connections_.push_back(rows_->EntryPressed.Connect(
        [this](const TeamUser& member, const ListEntry& row) { OnMemberPressed(member, row); }));
    connections_.push_back(list_->Scrolled.Connect([this] { HidePopup(); }));
    connections_.push_back(
        services_->events.TeamReceived.Connect([this] { showFiber_.Start(ShowWhenAllowed()); }));
    HidePopup();
    Show();  // the window has just fetched the team
}

void OverviewTab::OnEnabled() {
    if (wasHidden_) refreshFiber_.Start(services_->synchronizer.Synchronize({}));
}

void OverviewTab::OnDisabled() {
    HidePopup();
    wasHidden_ = true;
}

void OverviewTab::OnMemberPressed(const TeamUser& member, const ListEntry& row) {
    if (popup_->ActiveSelf()) return HidePopup();
    if (!services_->account.IsTeamOwner() || member.Id() == services_->account.MyProfileId())
        return;
    pressedMember_ = member;
    popup_->SetActive(true);
    popup_->SetWorldPosition(row.Owner().WorldPosition());
}

Routine OverviewTab::ShowWhenAllowed() {
    while (popup_->ActiveSelf()) co_yield NextStep;
    co_yield TeamListWidget::WaitForRelease();
    Show();
}

void OverviewTab::Show() {
    const Team team = services_->account.MyTeam();
    memberCount_->Set(
        Format(L::Get("Members: {0}/{1}"), team.MemberCount(), TeamData::MAX_MEMBER_COUNT));
    rows_->Apply(SortByScore(team.GetMembers()));
}

Routine OverviewTab::Remove(TeamUser member) {
    const EnumeratorResult<bool> wasRemoved;
    co_yield services_->operations.RemoveMemberFromTeam(member, wasRemoved);
    if (wasRemoved) co_yield services_->synchronizer.Synchronize({});
}

// ---------------------------------------------------------------- other teams
void JoinTab::Members(MemberList& m) { m("list", list_); }

void JoinTab::Actions(ActionList& a) {
    a("Search", [this] {
        if (viewFiber_.IsTerminated()) viewFiber_.Start(screens_->ShowSearchView());
    });
}

void JoinTab::Inject(const TeamScreens& screens) {
    screens_ = &screens;
    services_ = &screens.Services();
    rows_ = TeamRows(*list_, "TeamMainAssets/ListEntries/JoinTeamListEntry");
    connections_.push_back(rows_->EntryPressed.Connect([this](const Team& team, const ListEntry&) {
        if (viewFiber_.IsTerminated()) viewFiber_.Start(screens_->ShowAboutTeamView(team.Id()));
    }));
    connections_.push_back(rows_->ButtonPressed.Connect([this](const Team& team, const ListEntry&) {
        if (joinFiber_.IsTerminated()) joinFiber_.Start(services_->operations.JoinTeam(team, {}));
    }));
    refreshFiber_.Start(Refresh());
}

Routine JoinTab::Refresh() {
    list_->ShowLoadingGraphics();
    SearchFilters filters;
    filters.fullTeams = false;
    filters.requiredLevel = services_->account.MyTeamUser().Level();
    filters.type = TeamTypes::OPEN;
    constexpr int most = 100;
    const CloudAnswer<std::vector<Team>> found;
    co_yield services_->operations.Search(filters, "", false, most, found);
    rows_->Apply(found.value.value);
    list_->HideLoadingGraphics(found.value.DidCompleteWithoutErrors() ? "" : GetLoadingErrorText());
}

// ---------------------------------------------------------------- a new team
void TeamCreationTab::Members(MemberList& m) {
    m("form", form_);
    m("found", createButton_);
}

void TeamCreationTab::Inject(const TeamScreens& screens) {
    screens_ = &screens;
    services_ = &screens.Services();
    form_->Begin({"", "", TeamTypes::OPEN, "", services_->levels.GetClosestStepToUserLevel()},
                 services_->levels);
    createButton_->SetAllLabelsText(std::to_string(services_->details.CostToCreate()));
    connections_.push_back(form_->Changed.Connect([this] { RefreshButton(); }));
    connections_.push_back(form_->ChangeBannerPressed.Connect([this] {
        if (bannerFiber_.IsTerminated()) bannerFiber_.Start(ChooseBanner());
    }));
    connections_.push_back(createButton_->ButtonPressed.Connect([this] {
        if (creationFiber_.IsTerminated())
            creationFiber_.Start(services_->operations.CreateTeam(form_->GetSettings(), {}));
    }));
    RefreshButton();
}

void TeamCreationTab::RefreshButton() const {
    services_->operations.CanCreateTeam(form_->GetSettings()) ? createButton_->EnableButton()
                                                              : createButton_->DisableButton();
}

// If the player closes the view without choosing, the old banner stays.
Routine TeamCreationTab::ChooseBanner() {
    const EnumeratorResult<std::string> banner;
    co_yield screens_->ShowBannerSelectView(form_->GetSettings().Banner, "", banner);
    if (!banner.value.empty()) form_->SetBanner(banner);
}
}  // namespace teams
