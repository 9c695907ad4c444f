/*
 * Fills the views for signing in and out, and passes their clicks on as the events of the view
 * interfaces. Each Initialize or Show creates its view, sets it up, then returns the routine from
 * Appear for the caller to wait on. The result view also asks for the restart when it's closed.
 */
#include "LoginViewControllers.h"

#include "RestartAfterSignIn.h"

Routine LoginViewController::Initialize(std::vector<std::string> keys) {
    LoginView& view = Create("Login/LoginView");
    connections_.push_back(view.InfoButtonClicked.Connect([this] { InfoButtonClicked.Raise(); }));
    // A key without a button is skipped. The vector is gone once this method has returned, so each
    // handler holds its own copy of the key.
    for (const std::string& key : keys)
        if (Node* const button =
                ExternalAccountTypeButtonDatabase::CreateButton(key, view.ButtonContainer()))
            connections_.push_back(button->Find<IExternalAccountTypeButton>()->Clicked.Connect(
                [this, key] { ExternalAccountTypeLoginClicked.Raise(key); }));
    return Appear();
}

Routine LogoutViewController::Initialize(std::string key) {
    LogoutView& view = Create("Login/LogoutView");
    if (Node* const button =
            ExternalAccountTypeButtonDatabase::CreateButton(key, view.ButtonContainer()))
        pressed_ = button->Find<IExternalAccountTypeButton>()->Clicked.Connect(
            [this, button = Ref<Node>(button), shown = Ref<LogoutView>(view)] {
                // Hidden before the event is raised, so the player can't click it again while the
                // logout runs.
                button->SetActive(false);
                shown->ShowSpinner();
                LogoutClicked.Raise();
            });
    return Appear();
}

Routine InfoViewController::Initialize(std::vector<std::string>) {
    Create("Login/InfoView");
    return Appear();
}

Routine AuthenticationResultViewController::Show(AuthenticationResult result) {
    Create("Login/AuthenticationResultView").Initialize(result);
    restartsOnClose_ = result.Type == AuthenticationType::Login && result.Succeeded;
    return Appear();
}

bool AuthenticationResultViewController::IsClosed() const {
    // Lets a caller stop waiting without a click if no restart is due any more.
    return AuthenticationViewController::IsClosed() ||
           (restartsOnClose_ && !restart_.ShouldRestart());
}

void AuthenticationResultViewController::Close() {
    AuthenticationViewController::Close();
    // exchange clears the flag, so a second Close doesn't ask for another restart.
    if (std::exchange(restartsOnClose_, false)) restart_.RestartWhenReady();
}
