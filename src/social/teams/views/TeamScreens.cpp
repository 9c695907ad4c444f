#include "TeamScreens.h"

#include "BannerSelectView.h"
#include "ITeamsAccessState.h"
#include "MemberRow.h"
#include "SearchView.h"
#include "TeamForm.h"
#include "TeamScreen.h"
#include "foundation/fibers/fiber.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/TeamEvents.h"
#include "social/teams/banners/TeamInfoWidget.h"
#include "social/teams/cloud/TeamSynchronizer.h"
#include "social/teams/operations/IDialogDisplayer.h"
#include "social/teams/operations/ITeamOperations.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

namespace teams {
namespace {
// Waits for what the player wants to do next in a view. Returns ScreenAction::Close if the
// connection or the view is lost.
class NextAction {
public:
    NextAction(Ref<TeamScreen> view, ITeamEvents& events) : view_(view) {
        connectionLost_.Add(events.ConnectionLost, true);
    }
    Routine Wait(EnumeratorResult<ScreenAction> result) const {
        ViewAnswer<ScreenAction> wish;
        if (view_) wish.AnswerWith(view_->ActionChosen);
        co_yield WaitUntilAnswered(view_,
                                   [wish, lost = connectionLost_] { return wish() || lost(); });
        result.value =
            view_ && !connectionLost_() ? wish.ValueOr(ScreenAction::Close) : ScreenAction::Close;
    }

private:
    const Ref<TeamScreen> view_;
    ViewAnswer<bool> connectionLost_;
};

template <class View> void ShowTeam(const View& view, const Team& team) {
    view.Show(team.Exists() ? AboutTeamView::Shown::Team : AboutTeamView::Shown::Error);
    view.Info().Show(team);
}
}  // namespace

// ---------------------------------------------------------------- about a team
Routine TeamScreens::ShowAboutTeamView(std::string teamId) const {
    const bool isOwn =
        services_.account.IsTeamMember() && services_.account.MyTeam().Id() == teamId;
    const Ref<AboutTeamView> view = CreateView<AboutTeamView>(
        isOwn ? "TeamMainAssets/Views/AboutMyTeamView" : "TeamMainAssets/Views/AboutOtherTeamView");
    view->Show(AboutTeamView::Shown::Loading);
    return ShowDuring(services_.views, view,
                      isOwn ? ShowOwnTeam(view) : ShowOtherTeam(view, teamId));
}

static Routine RunThen(Routine work, std::function<void()> show) {
    co_yield std::move(work);
    show();
}

// Shows the stored team at once, and the current one when the service has answered.
Routine TeamScreens::ShowOwnTeam(Ref<AboutTeamView> view) const {
    const NextAction next(view, services_.events);
    const auto show = [this, view] {
        if (!view) return;
        ShowTeam(*view, services_.account.MyTeam());
        view->ShowOwnerButtons(services_.account.IsTeamOwner());
    };
    show();
    const auto loading =
        std::make_shared<Fiber>(RunThen(services_.synchronizer.Synchronize({}), show));
    co_yield OnExit([loading] { loading->Terminate(); });
    for (const EnumeratorResult<ScreenAction> wish; view;) {
        co_yield next.Wait(wish);
        if (wish == ScreenAction::Edit) {
            co_yield ShowEditView();
            show();
        } else if (wish == ScreenAction::Leave) {
            const EnumeratorResult<bool> leaves, hasLeft;
            co_yield ShowLeaveView(leaves);
            if (!leaves) continue;
            services_.dialogs.ShowWaitMessage();
            co_yield OnExit([&dialogs = services_.dialogs] { dialogs.CloseWaitMessage(); });
            co_yield services_.operations.LeaveTeam(hasLeft);
            services_.dialogs.CloseWaitMessage();
            if (hasLeft) co_return;
        } else {
            co_return;
        }
    }
}

static Routine LoadTeam(const TeamWindowServices* s, std::string teamId, Ref<AboutTeamView> view,
                        std::shared_ptr<RowList<TeamUser>> rows, EnumeratorResult<Team> team) {
    using Data = TeamData;
    co_yield s->operations.GetTeam(
        teamId,
        {Data::ID_PROPERTY_NAME, Data::NAME_PROPERTY_NAME, Data::DESCRIPTION_PROPERTY_NAME,
         Data::BANNER_PROPERTY_NAME, Data::TYPE_PROPERTY_NAME, Data::REQUIRED_LEVEL_PROPERTY_NAME,
         Data::MEMBERS_PROPERTY_NAME, Data::MEMBER_COUNT_PROPERTY_NAME, Data::SCORE_PROPERTY_NAME,
         Data::WEEKLY_HELPS_PROPERTY_NAME, Data::OWNER_PROPERTY_NAME},
        team);
    if (!view) co_return;
    ShowTeam(*view, team);
    rows->Apply(SortByHelpAndLevel(team.value.GetMembers()));
    view->MemberRows().HideLoadingGraphics();
}

Routine TeamScreens::ShowOtherTeam(Ref<AboutTeamView> view, std::string teamId) const {
    const NextAction next(view, services_.events);
    view->EnableJoinButton(services_.access.IsUnlocked());
    const EnumeratorResult<Team> team;
    const auto rows = MemberRows(view->MemberRows(), services_.account.MyProfileId());
    const auto loading = std::make_shared<Fiber>(LoadTeam(&services_, teamId, view, rows, team));
    co_yield OnExit([loading] { loading->Terminate(); });
    for (const EnumeratorResult<ScreenAction> wish; view;) {
        co_yield next.Wait(wish);
        if (wish != ScreenAction::Join) co_return;
        const EnumeratorResult<bool> hasJoined;
        if (team.value.Exists()) co_yield services_.operations.JoinTeam(team, hasJoined);
        if (hasJoined) co_return;
    }
}

// ---------------------------------------------------------------- leaving, editing
Routine TeamScreens::ShowLeaveView(EnumeratorResult<bool> leaves) const {
    const Ref<LeaveView> view = CreateView<LeaveView>("TeamMainAssets/Views/LeaveView");
    view->Info().Show(services_.account.MyTeam());
    std::string question =
        services_.account.IsTeamOwner()
            ? L::Get("Are you sure you want to leave your team? You will lose your owner rights.")
            : L::Get("Are you sure you want to leave your team?");
    if (services_.account.MyTeam().MemberCount() == 1)
        question += "\n" + L::Get("Nobody else is in your team, so it will be gone.");
    view->SetMessageText(std::move(question));
    ViewAnswer<ScreenAction> wish{{services_.events.ConnectionLost, ScreenAction::No}};
    wish.AnswerWith(view->ActionChosen);
    co_yield ShowUntil(services_.views, view, wish);
    leaves.value = wish.ValueOr(ScreenAction::No) == ScreenAction::Yes;
}

static Routine Edit(const TeamWindowServices* s, const TeamScreens* screens, Ref<TeamScreen> view) {
    const NextAction next(view, s->events);
    const Ref<TeamForm> form = *view->Owner().Find<TeamForm>();
    const TeamSettings settings = s->account.MyTeam().GetTeamSettings();
    form->Begin(settings, s->levels);
    view->Owner().Find<TeamInfoWidget>()->Show(s->account.MyTeam());
    for (const EnumeratorResult<ScreenAction> wish; view;) {
        co_yield next.Wait(wish);
        if (wish == ScreenAction::ChangeBanner) {
            const EnumeratorResult<std::string> banner;
            co_yield screens->ShowBannerSelectView(form->GetSettings().Banner, settings.Banner,
                                                   banner);
            if (form && !banner.value.empty()) form->SetBanner(banner);
        } else if (wish == ScreenAction::Save) {
            const TeamSettings edited = form->GetSettings();
            if (edited == settings) co_return;
            const EnumeratorResult<bool> wasSaved;
            co_yield s->operations.EditTeam(edited, wasSaved);
            if (wasSaved) co_return;
        } else {
            co_return;
        }
    }
}

Routine TeamScreens::ShowEditView() const {
    const Ref<TeamScreen> view = CreateView<TeamScreen>("TeamMainAssets/Views/EditView");
    return ShowDuring(services_.views, view, Edit(&services_, this, view));
}

// ---------------------------------------------------------------- searching
static Routine Find(const TeamWindowServices* s, Ref<SearchView> view,
                    std::shared_ptr<RowList<Team>> rows) {
    view->ShowSearching();
    const CloudAnswer<std::vector<Team>> found;
    constexpr int most = 100;
    co_yield s->operations.Search({.name = view->TypedText()}, TeamData::ID_PROPERTY_NAME, true,
                                  most, found);
    if (!view) co_return;
    rows->Apply(found.value.value);
    view->ShowSearchResults(!found.value.DidCompleteWithoutErrors()
                                ? L::Get("Failed to load teams. Please try again later.")
                            : found.value.value.empty() ? L::Get("No team by that name.")
                                                        : "");
}

static Routine Search(const TeamWindowServices* s, const TeamScreens* screens,
                      Ref<SearchView> view) {
    const NextAction next(view, s->events);
    const auto rows = TeamRows(view->Results(), "TeamMainAssets/ListEntries/SearchTeamListEntry");
    const EnumeratorResult<std::string> pressed;
    const Connection heard = rows->EntryPressed.Connect([&](const Team& team, ListEntry&) {
        pressed.value = team.Id();
        if (view) view->ActionChosen.Raise(ScreenAction::Continue);
    });
    const ViewAnswer<bool> joined{{s->events.PlayerJoinedTeam, true}};
    const auto searching = std::make_shared<Fiber>();
    co_yield OnExit([searching] { searching->Terminate(); });
    for (const EnumeratorResult<ScreenAction> wish; view && !joined();) {
        co_yield next.Wait(wish);
        if (wish == ScreenAction::Continue) {
            co_yield screens->ShowAboutTeamView(pressed);
        } else if (wish == ScreenAction::Search) {
            if (searching->IsTerminated()) searching->Start(Find(s, view, rows));
        } else {
            co_return;
        }
    }
}

Routine TeamScreens::ShowSearchView() const {
    const Ref<SearchView> view = CreateView<SearchView>("TeamMainAssets/Views/SearchView");
    return ShowDuring(services_.views, view, Search(&services_, this, view));
}

// ---------------------------------------------------------------- the banner
Routine TeamScreens::ShowBannerSelectView(std::string selected, std::string current,
                                          EnumeratorResult<std::string> result) const {
    const Ref<BannerSelectView> view =
        CreateView<BannerSelectView>("TeamMainAssets/Views/BannerSelectView");
    BannerSelection selection(services_.banners, *view);
    selection.BlackListIds(view->BlackListedBannerIds());
    selected.empty() ? selection.SelectDefaultBanner() : selection.SelectBanner(selected);
    selection.SetCurrentBanner(current);
    ViewAnswer<ScreenAction> wish{{services_.events.ConnectionLost, ScreenAction::Close}};
    wish.AnswerWith(view->ActionChosen);
    co_yield ShowUntil(services_.views, view, wish);
    result.value =
        wish.ValueOr(ScreenAction::Close) == ScreenAction::Yes ? selection.GetSelectedBanner() : "";
}
}  // namespace teams
