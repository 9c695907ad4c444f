// The default views for signing in, for games without their own.
#pragma once
#include "AuthenticationParts.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/node_tree.h"
#include "ui/toolkit/labels/UILabel.h"
#include "ui/toolkit/views/UIView.h"

namespace PlatformAuthenticationViews {
// Creates views and their parts from templates.
struct AssetModel {
    // Puts the folder in front of the name: "LoginView" becomes
    // "PlatformAuthentication/LoginView". T can also be an interface, as with
    // IPlatformBenefitsComponent.
    template <class T> static T& Create(const std::string& name) {
        return Assets::Create<T>("PlatformAuthentication/" + name,
                                 NodeTree::Current().PersistentScene());
    }
};

// Call Initialize once for each view: a second call would add more buttons to those already there.
class LoginView : public ExtensibleView<ILoginViewExtension> {
public:
    void Actions(ActionList& a) override;
    Routine Initialize(std::vector<std::string> validExternalAccounts);
    Routine AnimateResult(AuthenticationResult result);
    void ReadyForInput();

    // Carries the key of the account whose button was clicked, just as Initialize received it.
    Event<const std::string&> ExternalAccountTypeLoginClicked;
    Event<> CloseViewClicked, InfoButtonClicked;

private:
    std::vector<Connection> connections_;
};

// Has a single button, for the account type given to Initialize.
class LogoutView : public ExtensibleView<ILogoutViewExtension> {
public:
    void Actions(ActionList& a) override;
    Routine Initialize(std::string externalAccountType);
    Routine AnimateResult(AuthenticationResult result);
    void ReadyForInput();

    Event<> LogoutClicked, CloseViewClicked;

private:
    // Replaced at the end of Initialize; until then the button has no effect on LogoutClicked.
    Connection clicked_;
};

// Players can't close this view or AuthenticationResultView until their animations have ended.
class InfoView : public ExtensibleView<IInfoViewExtension> {
public:
    void Actions(ActionList& a) override;
    Routine Initialize(std::vector<std::string> validExternalAccounts);

    Event<> CloseViewClicked;

private:
    // Initialize sets this to false at its start and to true at its end.
    bool canCloseView_ = false;
};

class AuthenticationResultView : public ExtensibleView<IAuthenticationResultViewExtension> {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    Routine Show(AuthenticationResult result);

    Event<> CloseViewClicked;

private:
    // Set through Members under the name "info". Show writes the text to it, so the template must
    // provide it.
    Ref<UILabel> info_;
    // False until the first Show has ended, and again during each later one.
    bool canClose_ = false;
};
}  // namespace PlatformAuthenticationViews
