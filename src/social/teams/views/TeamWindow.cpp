#include "TeamWindow.h"

#include "TabSets.h"
#include "TeamScreen.h"
#include "cloud/accounts/IAccount.h"
#include "cloud/accounts/Profile.h"
#include "cloud/content/ISystemContentLoader.h"
#include "cloud/profiles/view/IProfileViews.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "level/next/IMainProgressionModel.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/TeamEvents.h"
#include "social/teams/banners/TeamInfoWidget.h"
#include "social/teams/cloud/TeamSynchronizer.h"
#include "social/teams/operations/IDialogDisplayer.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

namespace teams {
// ---------------------------------------------------------------- access
bool TeamsAccessState::IsAvailable() const {
    const auto config = config_.Get();
    return config->Enabled && progression_.GetProgress() >= config->AvailableLevel;
}

bool TeamsAccessState::IsUnlocked() const {
    return IsAvailable() && progression_.GetProgress() >= config_.Get()->UnlockedLevel;
}

// ---------------------------------------------------------------- opening the window
OpenTeamViewFlow::OpenTeamViewFlow(const TeamWindowServices& services,
                                   const TeamInitializeServices& needs, TeamViewState& state)
    : services_(services), initializeServices_(needs), state_(state) {
    const auto hear = [this](Event<>& event, auto react) {
        connections_.push_back(event.Connect([this, react] {
            if (view_) react();
        }));
    };
    // Follows these events even if the window is closed, because other screens show the team's
    // banner.
    connections_.push_back(
        services_.events.PlayerJoinedTeam.Connect([this] { reloadFiber_.Start(ReloadTeam()); }));
    connections_.push_back(services_.events.PlayerLeftTeam.Connect([this] {
        if (view_) view_->UpdateTeamInfo({});
        reloadFiber_.Start(ReloadTeam());
    }));
    hear(services_.events.TeamChangedSinceLastSync, [this] {
        if (isReloading_) return;
        UpdateTabSet();
        if (!services_.account.IsTeamMember())
            removalMessage_.Start(services_.dialogs.ShowInfoMessage(
                L::Get("Your team"),
                L::Get("You're no longer in this team. Others would be glad to have you.")));
    });
    hear(services_.events.ConnectionLost, [this] { isClosing_ = true; });
    // Opens the window again if the player has signed in or out.
    hear(initializeServices_.account.LoggedIn, [this] { Begin(); });
    hear(initializeServices_.account.LoggedOut, [this] { Begin(); });
    connections_.push_back(
        services_.events.TeamEdited.Connect([this](const TeamSettings& settings) {
            if (view_) view_->Info().ShowBanner(settings.Banner);
        }));
}

void OpenTeamViewFlow::Run(FirstTab firstTab) {
    if (IsRunning()) return;
    firstTab_ = firstTab;
    Begin();
}

Routine OpenTeamViewFlow::Open() {
    const EnumeratorResult<bool> isReady;
    co_yield Prepare(isReady);
    if (isReady) co_yield ShowWindow();
}

Routine OpenTeamViewFlow::Prepare(EnumeratorResult<bool> result) {
    services_.dialogs.ShowWaitMessage();
    co_yield OnExit([&dialogs = services_.dialogs] { dialogs.CloseWaitMessage(); });
    const EnumeratorResult<bool> canHaveTeam;
    co_yield EnsureProfile(canHaveTeam);
    if (!canHaveTeam) co_return;
    co_yield LoadTeam(result);
    if (!result)  // otherwise the player wouldn't know why nothing opens
        co_yield services_.dialogs.ShowErrorMessage(
            L::Get("It was not possible to complete the request at this time, please check your "
                   "internet connection or try again later."));
}

Routine OpenTeamViewFlow::Initialize(EnumeratorResult<bool> result) {
    co_yield EnsureProfile(result);
    if (result) co_yield LoadTeam(result);
}

Routine OpenTeamViewFlow::EnsureProfile(EnumeratorResult<bool> result) {
    result.value = false;
    if (!initializeServices_.connection.IsConnected()) {
        co_yield services_.dialogs.ShowInfoMessage(
            L::Get("Error"),
            L::Get("You need to be connected to the internet to use this feature."));
        co_return;
    }
    result.value = initializeServices_.account.HasValidProfile();
    if (result) co_return;
    const EnumeratorResult<Profile> profile;
    co_yield initializeServices_.account.EnsureProfileExists(profile);
    if (!profile.value.IsValid()) co_return;
    co_yield initializeServices_.profileViews.ShowEditView(result);
    if (!result)
        co_yield services_.dialogs.ShowInfoMessage(
            L::Get("Profile needed"), L::Get("You can't access teams without creating a profile."));
}

Routine OpenTeamViewFlow::LoadTeam(EnumeratorResult<bool> result) {
    const EnumeratorResult<TeamSynchronizeResult> told;
    co_yield services_.synchronizer.Synchronize(told);
    result.value = told.value.WasSuccessful;
    if (result) services_.events.TeamsInitialized.Raise();
}

// ---------------------------------------------------------------- the window
Routine OpenTeamViewFlow::ShowWindow() {
    view_ = CreateView<TeamView>("TeamMainAssets/Views/TeamView");
    isClosing_ = false;
    const Connection wished =
        view_->ActionChosen.Connect([this](ScreenAction) { isClosing_ = true; });
    UpdateTabSet();
    if (firstTab_ == FirstTab::Chat && services_.access.IsUnlocked() &&
        services_.account.IsTeamMember())
        tabSet_->SwitchTab(ContentIdentifiers::CHAT_IDENTIFIER);
    state_.Set(true);
    co_yield OnExit([this] {
        tabSet_ = {};  // goes with the view, which is still fading out
        view_ = {};
        state_.Set(false);
    });
    co_yield ShowUntil(services_.views, view_, [this] { return isClosing_; });
}

void OpenTeamViewFlow::UpdateTabSet() {
    const Ref<TabSetWidget> former = std::exchange(tabSet_, {});
    view_->UpdateTeamInfo(services_.account.MyTeam());
    tabSet_ = Assets::Create<TabSetWidget>(
        !services_.access.IsUnlocked()     ? "TeamMainAssets/TabSets/TeamsNotUnlockedTabSet"
        : services_.account.IsTeamMember() ? "TeamMainAssets/TabSets/PlayerPartOfTeamTabSet"
                                           : "TeamMainAssets/TabSets/PlayerNotPartOfTeamTabSet",
        view_->TabSetsParent());
    if (former) former->Owner().Destroy();
}

void OpenTeamViewFlow::CloseTabSet() {
    if (const Ref<TabSetWidget> former = std::exchange(tabSet_, {})) former->Owner().Destroy();
}

// Fetches the team again, and shows the tabs for it. If that fails, the window closes, and the next
// opening repeats the whole check.
Routine OpenTeamViewFlow::ReloadTeam() {
    isReloading_ = true;
    co_yield OnExit([this] { isReloading_ = false; });
    CloseTabSet();
    const EnumeratorResult<TeamSynchronizeResult> told;
    co_yield services_.synchronizer.Synchronize(told);
    if (!view_) co_return;
    if (told.value.WasSuccessful)
        UpdateTabSet();
    else
        isClosing_ = true;
}

// ---------------------------------------------------------------- each start of the game
static Routine InitializeInBackground(OpenTeamViewFlow* flow,
                                      const IInternetConnectionStatus* connection,
                                      const IAccount* account) {
    if (connection->IsConnected() && account->HasValidProfile())
        // Runs in the pool, so that the start doesn't wait for a slow service.
        FiberCtrl::Pool().Run(flow->Initialize({}));
    co_return;
}

TeamsClientStatus::TeamsClientStatus(ITeamEvents& events, OpenTeamViewFlow& flow,
                                     ISystemContentLoader& loader,
                                     const IInternetConnectionStatus& connection,
                                     const IAccount& account)
    : initialized_(events.TeamsInitialized.Connect([this] { isInitialized_ = true; })) {
    loader.RegisterInitializer("TeamsClient", InitializeInBackground(&flow, &connection, &account));
}
}  // namespace teams
