/*
 * Fills the default views with their parts and turns actions and button clicks into the events
 * that the wrappers in the factory listen to. Initialize creates a part for each account it is
 * given, attaches it to the view and hands it to the view's extension, which can arrange and
 * animate it. Extensions are optional: without one, those steps are skipped and the routine goes
 * straight on. InfoView and AuthenticationResultView ignore the close action until their routines
 * have come to the end.
 */
#include "AuthenticationViews.h"

#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "ui/languages/L.h"

namespace PlatformAuthenticationViews {
// The part keeps its place in the world although its parent changes. It takes the view's layer
// together with all nodes below it.
static void Attach(Node& part, const UIView& view) {
    part.SetParent(view.Owner(), KeepWorldTransform::Yes);
    part.SetLayerRecursively(view.Owner().layer);
}

// Attaches the button before Initialize, so that an extension of the button finds it already
// inside the view.
static PlatformButton& AddButton(const UIView& view, AuthenticationType type,
                                 const std::string& key) {
    auto& button = AssetModel::Create<PlatformButton>("PlatformButton");
    Attach(button.ButtonObject(), view);
    button.Initialize(type, key);
    return button;
}

// ---------------------------------------------------------------- signing in
void LoginView::Actions(ActionList& a) {
    a("CloseView", [this] { CloseViewClicked.Raise(); });
    a("InfoButtonOnClicked", [this] { InfoButtonClicked.Raise(); });
    UIView::Actions(a);
}

// The buttons have the order of the accounts. Their clicks are connected before the extension
// runs, so a click during its animation is already passed on.
Routine LoginView::Initialize(std::vector<std::string> validExternalAccounts) {
    std::vector<PlatformButton*> buttons;
    for (const std::string& key : validExternalAccounts) {
        buttons.push_back(&AddButton(*this, AuthenticationType::Login, key));
        connections_.push_back(
            buttons.back()->Clicked.Connect([this](const PlatformButton& button) {
                ExternalAccountTypeLoginClicked.Raise(button.ExternalAccountType());
            }));
    }
    if (auto* const extension = Extension()) co_yield extension->Initialize(std::move(buttons));
}

Routine LoginView::AnimateResult(AuthenticationResult result) {
    if (auto* const extension = Extension()) co_yield extension->AnimateResult(std::move(result));
}

void LoginView::ReadyForInput() {
    if (auto* const extension = Extension()) extension->ReadyForInput();
}

// ---------------------------------------------------------------- signing out
void LogoutView::Actions(ActionList& a) {
    a("CloseView", [this] { CloseViewClicked.Raise(); });
    UIView::Actions(a);
}

Routine LogoutView::Initialize(std::string externalAccountType) {
    PlatformButton& button = AddButton(*this, AuthenticationType::Logout, externalAccountType);
    if (auto* const extension = Extension())
        co_yield extension->Initialize(externalAccountType, &button);
    // Connected only after the extension has finished, so unlike in LoginView, earlier clicks
    // raise nothing.
    clicked_ = button.Clicked.Connect([this](PlatformButton&) { LogoutClicked.Raise(); });
}

Routine LogoutView::AnimateResult(AuthenticationResult result) {
    if (auto* const extension = Extension()) co_yield extension->AnimateResult(std::move(result));
}

void LogoutView::ReadyForInput() {
    if (auto* const extension = Extension()) extension->ReadyForInput();
}

// ---------------------------------------------------------------- what signing in is good for
void InfoView::Actions(ActionList& a) {
    a("CloseView", [this] {
        if (canCloseView_) CloseViewClicked.Raise();
    });
    UIView::Actions(a);
}

// The order matters: a component must know its account type before Animate, which passes it to the
// extension. The movements are run together once the view's extension has finished with the parts.
Routine InfoView::Initialize(std::vector<std::string> validExternalAccounts) {
    canCloseView_ = false;
    std::vector<IPlatformBenefitsComponent*> benefits;
    std::vector<Routine> movements;
    for (const std::string& key : validExternalAccounts) {
        auto& one = AssetModel::Create<IPlatformBenefitsComponent>("PlatformBenefitsComponent");
        Attach(one.ComponentObject(), *this);
        one.Initialize(key);
        benefits.push_back(&one);
        movements.push_back(one.Animate());
    }
    if (auto* const extension = Extension()) co_yield extension->Initialize(std::move(benefits));
    co_yield FiberHelper::RunParallel(std::move(movements));
    canCloseView_ = true;
}

// ---------------------------------------------------------------- the result
void AuthenticationResultView::Members(MemberList& m) {
    UIView::Members(m);
    m("info", info_);
}

void AuthenticationResultView::Actions(ActionList& a) {
    a("CloseView", [this] {
        if (canClose_) CloseViewClicked.Raise();
    });
    UIView::Actions(a);
}

// A key without an entry here is shown as it is.
static std::string NameOfPlatform(const std::string& key) {
    return key == "apple" ? "Apple" : key == "facebook" ? "Facebook" : key;
}

// The texts for signing out name no platform. For signing in, the name is filled in after L::Get,
// so a translation needs the {0} too: the key "apple" puts "Apple" there.
static std::string TextOfResult(const AuthenticationResult& result) {
    if (result.Type == AuthenticationType::Logout)
        return result.Succeeded ? L::Get("You have succesfully signed out.")
                                : L::Get("An error occurred when trying to sign out.");
    return Format(result.Succeeded ? L::Get("You have succesfully signed in to {0}.")
                                   : L::Get("An error occurred when trying to sign in to {0}."),
                  NameOfPlatform(result.ExternalAccountType));
}

// The text has to be set before the result is moved to the extension. Without an extension the
// view can be closed at once.
Routine AuthenticationResultView::Show(AuthenticationResult result) {
    canClose_ = false;
    info_->SetText(TextOfResult(result));
    if (auto* const extension = Extension()) co_yield extension->Show(std::move(result));
    canClose_ = true;
}
}  // namespace PlatformAuthenticationViews
