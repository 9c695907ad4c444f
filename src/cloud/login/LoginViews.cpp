/*
 * Builds the account buttons and ties the views' fields and actions to names. A button is a copy
 * of the template listed for its account type, and the view controllers attach their handlers to
 * it afterwards. The result view has one pivot for login and one for logout; Initialize chooses
 * the pivot, then which of its two sides is shown.
 */
#include "LoginViews.h"

#include "engine/node/templates.h"

#include <algorithm>

Node* ExternalAccountTypeButtonDatabase::CreateButton(const std::string& externalAccountId,
                                                      Node& container) {
    // The result is null if there is no database, no entry for the account type, or no copy of the
    // template. Callers must test for that.
    const auto* const all = Templates::Current().FindData<ExternalAccountTypeButtonDatabase>(path);
    if (!all) return nullptr;
    const auto found = std::ranges::find(all->buttons, externalAccountId,
                                         &ExternalAccountTypeButtonInfo::externalAccountId);
    if (found == all->buttons.end()) return nullptr;
    Node* const button = found->button.Copy(container);
    if (!button) return nullptr;
    // The account commands find and press the button by this name.
    button->name = externalAccountId;
    button->scale = {1, 1, 1};
    button->SetLayerRecursively(container.layer);
    return button;
}

void LoginView::Actions(ActionList& a) {
    a("InvokeClose", [this] { CloseViewClicked.Raise(); });
    a("InvokeInfoClicked", [this] { InfoButtonClicked.Raise(); });
}

void LogoutView::Members(MemberList& m) {
    m("buttonContainer", buttonContainer_);
    m("spinner", spinner_);
}
void LogoutView::Actions(ActionList& a) {
    a("InvokeClose", [this] { CloseViewClicked.Raise(); });
}

void InfoView::Actions(ActionList& a) {
    a("InvokeCloseClicked", [this] { CloseViewClicked.Raise(); });
}

void AuthenticationPivot::Members(MemberList& m) {
    m("root", root_);
    m("succeedPivot", succeedPivot_);
    m("failedPivot", failedPivot_);
}
void AuthenticationPivot::SetSuccess(bool didSucceed) const {
    succeedPivot_->SetActive(didSucceed);
    failedPivot_->SetActive(!didSucceed);
}

void AuthenticationResultView::Members(MemberList& m) {
    m("login", login_);
    m("logout", logout_);
}
void AuthenticationResultView::Actions(ActionList& a) {
    a("InvokeCloseClicked", [this] { CloseViewClicked.Raise(); });
}
void AuthenticationResultView::Initialize(const AuthenticationResult& result) const {
    const bool isLogin = result.Type == AuthenticationType::Login;
    // After a failed login, for example, login_ is enabled and shows its failedPivot_. The root of
    // logout_ is switched off, so its own pivots needn't be set.
    login_->SetEnabled(isLogin);
    logout_->SetEnabled(!isLogin);
    (isLogin ? login_ : logout_)->SetSuccess(result.Succeeded);
}
