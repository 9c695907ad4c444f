/*
 * Runs one sign-in or sign-out as a flow of its own, pushed onto the flow stack by each click on a
 * connected button.
 */
#include "LoginFlow.h"

#include "AuthenticationController.h"

Routine LoginFlow::Run() {
    // Kept in the routine, so the controller lives until its work is done.
    const auto controller = controllers_.CreateAuthenticationController();
    co_yield controller->AuthenticateBasedOnLoginState({});
}

void LoginButtonController::InitializeComponent(LoginButton& button) {
    clicked_[&button] = button.Clicked.Connect(
        [this] { flowStack_.Push(std::make_shared<LoginFlow>(controllers_)); });
}
