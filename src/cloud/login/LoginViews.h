// The views in which players sign in and out. Their texts are in the templates.
#pragma once
#include "IAuthenticationViews.h"
#include "engine/node/template_path.h"
#include "ui/views/stack/GenericView.h"

struct IExternalAccountTypeButton {
    virtual ~IExternalAccountTypeButton() = default;
    Event<> Clicked;
};

// Belongs on the button for one kind of account.
class ExternalAccountTypeButton : public Component, public IExternalAccountTypeButton {
public:
    void Actions(ActionList& a) override {
        a("InvokeClicked", [this] { Clicked.Raise(); });
    }
};

// The button for each kind of account. Combinations have one as well: "google-apple".
struct ExternalAccountTypeButtonDatabase {
    static constexpr const char* path = "Login/ExternalAccountTypeButtonDatabase";

    struct ExternalAccountTypeButtonInfo {
        std::string externalAccountId;
        TemplatePath button;
        void Members(MemberList& m) {
            m("externalAccountId", externalAccountId);
            m("button", button);
        }
    };
    std::vector<ExternalAccountTypeButtonInfo> buttons;
    void Members(MemberList& m) { m("buttons", buttons); }

    // Adds a new button to the container, named after the account type. Null if there is none for
    // it.
    static Node* CreateButton(const std::string& externalAccountId, Node& container);
};

class LoginView : public GenericView {
public:
    void Members(MemberList& m) override { m("buttonContainer", buttonContainer_); }
    void Actions(ActionList& a) override;
    Node& ButtonContainer() const { return *buttonContainer_; }
    Event<> CloseViewClicked, InfoButtonClicked;

private:
    Ref<Node> buttonContainer_;
};

class LogoutView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    Node& ButtonContainer() const { return *buttonContainer_; }
    void ShowSpinner() const { spinner_->SetActive(true); }
    Event<> CloseViewClicked;

private:
    Ref<Node> buttonContainer_, spinner_;
};

class InfoView : public GenericView {
public:
    void Actions(ActionList& a) override;
    Event<> CloseViewClicked;
};

// The texts after signing in, or after signing out.
class AuthenticationPivot : public Component {
public:
    void Members(MemberList& m) override;
    void SetEnabled(bool enabled) const { root_->SetActive(enabled); }
    void SetSuccess(bool didSucceed) const;

private:
    Ref<Node> root_, succeedPivot_, failedPivot_;
};

class AuthenticationResultView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Initialize(const AuthenticationResult& result) const;
    Event<> CloseViewClicked;

private:
    Ref<AuthenticationPivot> login_, logout_;
};
