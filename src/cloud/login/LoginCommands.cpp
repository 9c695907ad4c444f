/*
 * Adds the account commands, which drive the real views rather than change the account directly.
 * Each checks the login state, then runs Go, which waits until the game is idle, asks
 * FindNextButton what to press in the foremost view, and presses it. FindNextButton records what
 * it has met in a shared AccountNavigation, and SignIn or Leave reads that afterwards, together
 * with the login state, to decide whether the command failed.
 */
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
#include "ui/views/stack/IViewStack.h"

namespace {
NAMED_ENUM(OtherProgress, keep, take)

constexpr const char* mainScreenOnlyMessage = "This only works from the main screen";

struct AccountNavigation {
    std::string settingsButton;  // the settings button that opens the view
    OtherProgress otherProgress = OtherProgress::keep;
    // hasReachedView turns the route around: until it's set, the buttons lead towards the view,
    // and after that they close what is open. Signing in with a Google button gives Settings,
    // SignIn, google, then Close on the views that remain.
    bool hasReachedView = false, wasAskedForProgress = false, isQuitting = false;
    std::string errorMessage = {};  // as shown to the player
};

template <class View> View* AsView(IView& view) { return dynamic_cast<View*>(&view); }

// Success is recognized by the text alone: anything but the success text counts as the error.
std::string GetDeletionError(const DeleteAccountResultView& view) {
    const std::string said = view.Description();
    return said == DeleteAccountResultView::SuccessText() ? "" : said;
}

// Returns the name of the next button to press in this view, or "" if there is nothing more to
// press. The names are those of nodes in the templates, such as content/Login/AccountRow.json. If
// one is renamed there, the command never ends.
std::string FindNextButton(IView& view, AccountNavigation& navigation) {
    if (AsView<SettingsView>(view))
        return navigation.hasReachedView ? "Close" : navigation.settingsButton;
    // CreateButton names the node after the account type, so the name returned may be "google".
    // The flag is set before the press, so if this view is still in front on the next round, it's
    // closed.
    if (AsView<LoginView>(view) || AsView<LogoutView>(view)) {
        const auto* const button = view.Root().FindBelow<ExternalAccountTypeButton>();
        if (navigation.hasReachedView || !button) return "Close";
        navigation.hasReachedView = true;
        return button->Owner().name;
    }
    if (AsView<UserSettingsSecondaryLoginView>(view)) return "ShowDiff";
    if (AsView<UserSettingsDiffView>(view)) {
        navigation.wasAskedForProgress = true;
        return navigation.otherProgress == OtherProgress::take ? "Confirm" : "Close";
    }
    // The comma operator sets the flag and still returns "Close". Go presses that button, then
    // waits for the game to end.
    if (AsView<ApplicationQuitView>(view)) return navigation.isQuitting = true, "Close";
    if (AsView<AccountView>(view)) return navigation.hasReachedView ? "Close" : "Delete";
    // The first round confirms the deletion. exchange sets the flag at the same moment, so a later
    // round closes the view.
    if (AsView<ConfirmDeleteAccountView>(view))
        return std::exchange(navigation.hasReachedView, true) ? "Close" : "Delete";
    // Doesn't return yet: the next condition matches the same view and closes it.
    if (const auto* const result = AsView<DeleteAccountResultView>(view))
        navigation.errorMessage = GetDeletionError(*result);
    if (AsView<DeleteAccountResultView>(view) || AsView<AuthenticationResultView>(view) ||
        AsView<InfoView>(view) || AsView<UserSettingsIncompatibilityView>(view))
        return "Close";
    // The main screen is recognized by its settings button. If a command starts on some other view
    // that isn't handled above, the result is "" at once, and hasReachedView stays false.
    const bool isMainScreen = view.Root().FindBelow<SettingsButton>();
    return isMainScreen && !navigation.hasReachedView ? "Settings" : "";
}

// Several nodes may share a name, so this takes the first active one with a button. If there is
// none, nothing is pressed and Go takes another round.
void PressButton(const IView& view, const std::string& name) {
    for (Node* const node : const_cast<IView&>(view).Root().FindNodes(name))
        if (auto* const button = node->Find<Button>(); button && node->Active())
            return button->Press();
}

// Presses buttons until there is nothing more to press, usually on the main screen. If the player
// takes another player's progress, the game quits before that.
Routine Go(const IViewStack* viewStack, std::shared_ptr<AccountNavigation> navigation) {
    while (true) {
        // The last press may have started work that changes the views, so the foremost one is
        // looked up after this wait.
        co_yield RunningWork::WaitUntilIdle();
        IView* const view = viewStack->ForemostView();
        if (!view) continue;
        const std::string next = FindNextButton(*view, *navigation);
        if (next.empty()) co_return;
        PressButton(*view, next);
        while (navigation->isQuitting) co_yield NextStep;
    }
}

// The routine can outlive the call that creates it, so it takes pointers and values, which are
// kept in its frame.
Routine SignIn(Commands* commands, SigninBrowser* browser, const IAccount* account,
               const IViewStack* viewStack, std::string name, OtherProgress otherProgress) {
    if (account->IsUserLoggedIn()) co_return commands->Fail("Somebody is signed in already");
    browser->SetUserName(name == "nobody" ? "" : name);
    const auto navigation = std::make_shared<AccountNavigation>("SignIn", otherProgress);
    co_yield Go(viewStack, navigation);
    if (!navigation->hasReachedView) co_return commands->Fail(mainScreenOnlyMessage);
    // Once the question about the other progress has come up, ending without a login is not an
    // error.
    if (!account->IsUserLoggedIn() && !navigation->wasAskedForProgress)
        commands->Fail("Nobody has signed in");
}

// Serves both signing out and deleting, which differ in wayIn, the settings button to press.
// Success means that nobody is signed in at the end and no deletion error was shown.
Routine Leave(Commands* commands, const IAccount* account, const IViewStack* viewStack,
              std::string wayIn) {
    if (!account->IsUserLoggedIn()) co_return commands->Fail("Nobody is signed in");
    const auto navigation = std::make_shared<AccountNavigation>(std::move(wayIn));
    co_yield Go(viewStack, navigation);
    if (!navigation->hasReachedView) co_return commands->Fail(mainScreenOnlyMessage);
    if (account->IsUserLoggedIn()) co_return commands->Fail("The player is still signed in");
    if (!navigation->errorMessage.empty()) commands->Fail(navigation->errorMessage);
}
}  // namespace

// The handlers refer to the four objects passed in, so these must live as long as the commands can
// run.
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
