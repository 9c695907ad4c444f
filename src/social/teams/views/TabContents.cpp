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
static std::string LoadingFailed() {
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
        if (about_.IsTerminated())
            about_.Start(screens_->ShowAboutTeamView(s_->account.MyTeam().Id()));
    });
    a("Remove", [this] {
        HidePopup();
        if (pressed_ && remove_.IsTerminated()) remove_.Start(Remove(*pressed_));
    });
    a("HidePopup", [this] { HidePopup(); });
}

void OverviewTab::Inject(const TeamScreens& screens) {
    screens_ = &screens;
    s_ = &screens.Services();
    rows_ = MemberRows(*list_, s_->account.MyProfileId());
    heard_.push_back(rows_->EntryPressed.Connect(
        [this](const TeamUser& member, const ListEntry& row) { OnMemberPressed(member, row); }));
    heard_.push_back(list_->Moved.Connect([this] { HidePopup(); }));
    heard_.push_back(s_->events.TeamTold.Connect([this] { show_.Start(ShowWhenAllowed()); }));
    HidePopup();
    Show();  // the window has just fetched the team
}

void OverviewTab::OnEnabled() {
    if (wasLeft_) refresh_.Start(s_->synchronizer.Synchronize({}));
}

void OverviewTab::OnDisabled() {
    HidePopup();
    wasLeft_ = true;
}

void OverviewTab::OnMemberPressed(const TeamUser& member, const ListEntry& row) {
    if (popup_->ActiveSelf()) return HidePopup();
    if (!s_->account.IsTeamOwner() || member.Id() == s_->account.MyProfileId()) return;
    pressed_ = member;
    popup_->SetActive(true);
    popup_->SetWorldPosition(row.Owner().WorldPosition());
}

Routine OverviewTab::ShowWhenAllowed() {
    while (popup_->ActiveSelf()) co_yield NextStep;
    co_yield TeamListWidget::WaitForRelease();
    Show();
}

void OverviewTab::Show() {
    const Team team = s_->account.MyTeam();
    memberCount_->Set(
        Format(L::Get("Members: {0}/{1}"), team.MemberCount(), TeamData::MAX_MEMBER_COUNT));
    rows_->Apply(SortByScore(team.GetMembers()));
}

Routine OverviewTab::Remove(TeamUser member) {
    const EnumeratorResult<bool> wasRemoved;
    co_yield s_->operations.RemoveMemberFromTeam(member, wasRemoved);
    if (wasRemoved) co_yield s_->synchronizer.Synchronize({});
}

// ---------------------------------------------------------------- other teams
void JoinTab::Members(MemberList& m) { m("list", list_); }

void JoinTab::Actions(ActionList& a) {
    a("Search", [this] {
        if (view_.IsTerminated()) view_.Start(screens_->ShowSearchView());
    });
}

void JoinTab::Inject(const TeamScreens& screens) {
    screens_ = &screens;
    s_ = &screens.Services();
    rows_ = TeamRows(*list_, "TeamMainAssets/ListEntries/JoinTeamListEntry");
    heard_.push_back(rows_->EntryPressed.Connect([this](const Team& team, const ListEntry&) {
        if (view_.IsTerminated()) view_.Start(screens_->ShowAboutTeamView(team.Id()));
    }));
    heard_.push_back(rows_->ButtonPressed.Connect([this](const Team& team, const ListEntry&) {
        if (join_.IsTerminated()) join_.Start(s_->operations.JoinTeam(team, {}));
    }));
    refresh_.Start(Refresh());
}

Routine JoinTab::Refresh() {
    list_->ShowLoadingGraphics();
    SearchFilters filters;
    filters.fullTeams = false;
    filters.requiredLevel = s_->account.MyTeamUser().Level();
    filters.type = TeamTypes::OPEN;
    constexpr int most = 100;
    const CloudAnswer<std::vector<Team>> found;
    co_yield s_->operations.Search(filters, "", false, most, found);
    rows_->Apply(found.value.value);
    list_->HideLoadingGraphics(found.value.DidCompleteWithoutErrors() ? "" : LoadingFailed());
}

// ---------------------------------------------------------------- a new team
void TeamCreationTab::Members(MemberList& m) {
    m("form", form_);
    m("found", found_);
}

void TeamCreationTab::Inject(const TeamScreens& screens) {
    screens_ = &screens;
    s_ = &screens.Services();
    form_->Begin({"", "", TeamTypes::OPEN, "", s_->levels.GetClosestStepToUserLevel()}, s_->levels);
    found_->SetAllLabelsText(std::to_string(s_->details.CostToCreate()));
    heard_.push_back(form_->Changed.Connect([this] { RefreshButton(); }));
    heard_.push_back(form_->ChangeBannerPressed.Connect([this] {
        if (choosing_.IsTerminated()) choosing_.Start(ChooseBanner());
    }));
    heard_.push_back(found_->ButtonPressed.Connect([this] {
        if (founding_.IsTerminated())
            founding_.Start(s_->operations.CreateTeam(form_->GetSettings(), {}));
    }));
    RefreshButton();
}

void TeamCreationTab::RefreshButton() const {
    s_->operations.CanCreateTeam(form_->GetSettings()) ? found_->EnableButton()
                                                       : found_->DisableButton();
}

// If the player closes the view without choosing, the old banner stays.
Routine TeamCreationTab::ChooseBanner() {
    const EnumeratorResult<std::string> banner;
    co_yield screens_->ShowBannerSelectView(form_->GetSettings().Banner, "", banner);
    if (!banner.value.empty()) form_->SetBanner(banner);
}
}  // namespace teams
