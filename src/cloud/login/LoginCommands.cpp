#include "LoginCommands.h"

#include "AccountFlow.h"
#include "LoginFlow.h"
#include "LoginViews.h"
#include "cloud/signin/SigninBrowser.h"
#include "cloud/usersettings/view/UserSettingsViews.h"
#include "engine/canvas/button.h"
#include "foundation/console/commands.h"
#include "foundation/flows/running_work.h"
#include "mainflow/settings/SettingsFlow.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewStack.h"

namespace {
NAMED_ENUM(OtherProgress, keep, take)

constexpr const char* noWay = "This only works from the main screen";

struct AccountWalk {
    std::string wayIn;  // the settings button that opens the view
    OtherProgress otherProgress = OtherProgress::keep;
    bool isThere = false, wasAsked = false, leavesGame = false;
    std::string refusal = {};  // the error message that the player was shown
};

template <class View> View* AsView(IView& view) { return dynamic_cast<View*>(&view); }

std::string AfterDeletion(const DeleteAccountResultView& view) {
    const std::string said = view.Description();
    return said == L::Get("Account has been deleted.") ? "" : said;
}

// Returns the name of the next button to press in this view, or "" if the walk is over or can't go
// on.
std::string NextPress(IView& view, AccountWalk& walk) {
    if (AsView<SettingsView>(view)) return walk.isThere ? "Close" : walk.wayIn;
    if (AsView<LoginView>(view) || AsView<LogoutView>(view)) {
        const auto* const button = view.Root().FindBelow<ExternalAccountTypeButton>();
        if (walk.isThere || !button) return "Close";
        walk.isThere = true;
        return button->Owner().name;
    }
    if (AsView<UserSettingsSecondaryLoginView>(view)) return "ShowDiff";
    if (AsView<UserSettingsDiffView>(view)) {
        walk.wasAsked = true;
        return walk.otherProgress == OtherProgress::take ? "Confirm" : "Close";
    }
    if (AsView<ApplicationQuitView>(view)) return walk.leavesGame = true, "Close";
    if (AsView<AccountView>(view)) return walk.isThere ? "Close" : "Delete";
    if (AsView<ConfirmDeleteAccountView>(view))
        return std::exchange(walk.isThere, true) ? "Close" : "Delete";
    if (const auto* const result = AsView<DeleteAccountResultView>(view))
        walk.refusal = AfterDeletion(*result);
    if (AsView<DeleteAccountResultView>(view) || AsView<AuthenticationResultView>(view) ||
        AsView<InfoView>(view) || AsView<UserSettingsIncompatibilityView>(view))
        return "Close";
    const bool isMainScreen = view.Root().FindBelow<SettingsButton>();
    return isMainScreen && !walk.isThere ? "Settings" : "";
}

void PressIn(const IView& view, const std::string& name) {
    for (Node* const node : const_cast<IView&>(view).Root().FindNodes(name))
        if (auto* const button = node->Find<Button>(); button && node->Active())
            return button->Press();
}

// Clicks until the main screen is shown again. If the player takes another player's progress, the
// game quits before that.
Routine Go(const IViewStack* viewStack, std::shared_ptr<AccountWalk> walk) {
    while (true) {
        co_yield RunningWork::WaitForRest();
        IView* const view = viewStack->ForemostView();
        if (!view) continue;
        const std::string next = NextPress(*view, *walk);
        if (next.empty()) co_return;
        PressIn(*view, next);
        while (walk->leavesGame) co_yield NextStep;
    }
}

Routine SignIn(Commands* commands, SigninBrowser* browser, const IAccount* account,
               const IViewStack* viewStack, std::string name, OtherProgress otherProgress) {
    if (account->IsUserLoggedIn()) co_return commands->Fail("Somebody is signed in already");
    browser->PlayAs(name == "nobody" ? "" : name);
    const auto walk = std::make_shared<AccountWalk>("SignIn", otherProgress);
    co_yield Go(viewStack, walk);
    if (!walk->isThere) co_return commands->Fail(noWay);
    if (!account->IsUserLoggedIn() && !walk->wasAsked) commands->Fail("Nobody has signed in");
}

Routine Leave(Commands* commands, const IAccount* account, const IViewStack* viewStack,
              std::string wayIn) {
    if (!account->IsUserLoggedIn()) co_return commands->Fail("Nobody is signed in");
    const auto walk = std::make_shared<AccountWalk>(std::move(wayIn));
    co_yield Go(viewStack, walk);
    if (!walk->isThere) co_return commands->Fail(noWay);
    if (account->IsUserLoggedIn()) co_return commands->Fail("The player is still signed in");
    if (!walk->refusal.empty()) commands->Fail(walk->refusal);
}
}  // namespace

LoginCommands::LoginCommands(Commands& commands, SigninBrowser& browser, const IAccount& account,
                             const IViewStack& viewStack) {
    commands.Add(
        "Account.SignIn",
        "Signs in with this name. If the account has other progress in the cloud, \"keep\" keeps "
        "the local one, and \"take\" quits the game, to continue with the other. The name "
        "\"nobody\" closes the page",
        {{"name"}, {"otherProgress"}},
        [&](std::string name, std::optional<OtherProgress> otherProgress) {
            return SignIn(&commands, &browser, &account, &viewStack, std::move(name),
                          otherProgress.value_or(OtherProgress::keep));
        });
    commands.Add("Account.SignOut", "Signs out, as the button in the settings does",
                 [&] { return Leave(&commands, &account, &viewStack, "SignOut"); });
    commands.Add("Account.Delete", "Deletes the player's account, and confirms all questions",
                 [&] { return Leave(&commands, &account, &viewStack, "Account"); });
}
