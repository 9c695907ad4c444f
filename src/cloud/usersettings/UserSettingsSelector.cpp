#include "UserSettingsSelector.h"

#include "UserSettingsRequests.h"
#include "UserStore.h"
#include "UserSwitchEvents.h"
#include "analytics/events/IAnalytics.h"
#include "cloud/accounts/IAccount.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "persistence/settings/SynchronizationRoles.h"

static Routine QuitSoon(IVellumApplication* application) {
    constexpr float seconds = 1;  // for the last view's closing animation
    co_yield FiberHelper::WaitForRealtime(seconds);
    application->Quit();
}

Routine UserSettingsSelector::HandleSwitchingUser(UserSettingsDTO userSettings,
                                                  EnumeratorResult<LoginPickResult> pick) {
    co_yield services_.userSettingsProvider.ChooseUserSettingsForUserSwitch(
        services_.localData.GetPrivateSettings(), userSettings.PrivateSettings, pick);
    const std::string newUserId = userSettings.UserId.value_or("");
    if (pick == LoginPickResult::Continue) {
        co_yield ReplaceAndQuit(std::move(userSettings));
        services_.analytics.LogEvent(LoginSwitchUserEvent(newUserId));
    } else {
        co_yield services_.account.DoLogout({}, {.SilentLogout = true, .LogoutEverywhere = false});
        services_.analytics.LogEvent(LoginCancelSwitchUserEvent(newUserId));
    }
}

// Saves everything before telling the player. An unanswered change to the old document is
// discarded, because that document is replaced here.
Routine UserSettingsSelector::ReplaceAndQuit(UserSettingsDTO userSettings) {
    services_.requests.DiscardChange();
    services_.userStore.SetAttachedUserId(userSettings.UserId);
    services_.localData.ReplaceForNextStart(userSettings);
    co_yield KorvanePlayerPrefs::WriteNow({});
    co_yield services_.userSettingsProvider.ShowApplicationQuitView();
    FiberCtrl::Pool().Run(QuitSoon(&services_.application));
}
