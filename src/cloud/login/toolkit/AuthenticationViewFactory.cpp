/*
 * Wraps each default view in an object that implements the interface the login code works with.
 * The wrapper creates and shows its view, passes on the clicks, and runs the view's routines only
 * as long as the view exists. The result view also sets off the restart when it is closed after a
 * successful sign-in. DefaultAuthenticationViews hands the factory to the registry and adds the
 * command that chooses between these views and the game's own.
 */
#include "AuthenticationViewFactory.h"

#include "AuthenticationViews.h"
#include "cloud/login/AuthenticationController.h"
#include "cloud/login/RestartAfterSignIn.h"
#include "engine/node/node_tree.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/toolkit/views/IViewPresenter.h"

namespace PlatformAuthenticationViews {
namespace {
// The caller may keep this longer than the view exists.
template <class Contract, class View> class ShownAuthenticationView : public Contract {
public:
    // ShowViewInstance has already been called when the constructors of the derived classes
    // connect their own events. The "this->" is needed because CloseViewClicked comes from the
    // template parameter Contract.
    ShownAuthenticationView(IUIViewManager& manager, const std::string& name)
        : view_(AssetModel::Create<View>(name)),
          closeClicked_(
              view_->CloseViewClicked.Connect([this] { this->CloseViewClicked.Raise(); })) {
        manager.ShowViewInstance(*view_);
    }
    // A view that no longer exists counts as closed, and so does one that has only begun to close.
    bool IsClosed() const override { return !view_ || view_->IsClosing(); }
    // The qualified name calls UIView's own Close, whatever View declares under that name.
    void Close() override {
        if (view_) view_->UIView::Close(0);
    }

protected:
    // Keeps a routine of the view from going on after the view has gone. The condition has its own
    // copy of the reference, so it doesn't depend on this wrapper.
    Routine RunWhileShown(Routine work) const {
        return FiberHelper::RunWhile(std::move(work), [view = view_] { return bool(view); });
    }
    // Must stay above closeClicked_, whose initializer already uses it.
    Ref<View> view_;

private:
    Connection closeClicked_;
};

// The base class is complete before the connections are made, so they can use view_. The key of
// the clicked account is passed on unchanged.
struct ShownLoginView final : ShownAuthenticationView<ILoginView, LoginView> {
    explicit ShownLoginView(IUIViewManager& manager)
        : ShownAuthenticationView(manager, "LoginView"),
          loginClicked_(view_->ExternalAccountTypeLoginClicked.Connect(
              [this](const std::string& key) { ExternalAccountTypeLoginClicked.Raise(key); })),
          infoClicked_(view_->InfoButtonClicked.Connect([this] { InfoButtonClicked.Raise(); })) {}
    Routine Initialize(std::vector<std::string> keys) override {
        return RunWhileShown(view_->Initialize(std::move(keys)));
    }
    void ReadyForInput() override {
        if (view_) view_->ReadyForInput();
    }
    // If the view has gone there is nothing to animate, and the caller gets an empty routine.
    Routine AnimateResult(AuthenticationResult result) override {
        return view_ ? RunWhileShown(view_->AnimateResult(std::move(result))) : Routine();
    }
    Connection loginClicked_, infoClicked_;
};

struct ShownLogoutView final : ShownAuthenticationView<ILogoutView, LogoutView> {
    explicit ShownLogoutView(IUIViewManager& manager)
        : ShownAuthenticationView(manager, "LogoutView"),
          logoutClicked_(view_->LogoutClicked.Connect([this] { LogoutClicked.Raise(); })) {}
    Routine Initialize(std::string key) override {
        return RunWhileShown(view_->Initialize(std::move(key)));
    }
    void ReadyForInput() override {
        if (view_) view_->ReadyForInput();
    }
    Routine AnimateResult(AuthenticationResult result) override {
        return view_ ? RunWhileShown(view_->AnimateResult(std::move(result))) : Routine();
    }
    Connection logoutClicked_;
};

// Has no events besides the close click, which the base class passes on.
struct ShownInfoView final : ShownAuthenticationView<IInfoView, InfoView> {
    explicit ShownInfoView(IUIViewManager& manager)
        : ShownAuthenticationView(manager, "InfoView") {}
    Routine Initialize(std::vector<std::string> keys) override {
        return RunWhileShown(view_->Initialize(std::move(keys)));
    }
};

// When this view closes after a successful sign-in, the game usually restarts with the player's
// progress.
struct ShownResultView final
    : ShownAuthenticationView<IAuthenticationResultView, AuthenticationResultView> {
    ShownResultView(IUIViewManager& manager, RestartAfterSignIn& newBeginning)
        : ShownAuthenticationView(manager, "AuthenticationResultView"), restart_(newBeginning) {}
    Routine Show(AuthenticationResult result) override {
        // Must come before the result is moved away in the next line. Signing out, or failing to
        // sign in, leaves this false, and then closing the view restarts nothing.
        restartsOnClose_ = result.Type == AuthenticationType::Login && result.Succeeded;
        return RunWhileShown(view_->Show(std::move(result)));
    }
    // Also true if the game won't restart: the player has kept their own progress, or the game is
    // about to quit.
    bool IsClosed() const override {
        // The second condition counts only between Show and Close. Before and after,
        // restartsOnClose_ is false and the state of the view alone decides.
        return ShownAuthenticationView::IsClosed() ||
               (restartsOnClose_ && !restart_.ShouldRestart());
    }
    void Close() override {
        ShownAuthenticationView::Close();
        // The exchange clears the flag, so a second Close doesn't start the restart again.
        // ShouldRestart needn't be checked here, because RestartAfterSignIn does so itself at the
        // end of its wait.
        if (std::exchange(restartsOnClose_, false)) restart_.RestartWhenReady();
    }
    RestartAfterSignIn& restart_;
    bool restartsOnClose_ = false;
};
}  // namespace

// As with the other three methods, each call makes a new view and shows it at once, because the
// wrapper's constructor does that.
std::shared_ptr<ILoginView> AuthenticationViewFactory::CreateLoginView() {
    return std::make_shared<ShownLoginView>(viewManager_);
}
std::shared_ptr<ILogoutView> AuthenticationViewFactory::CreateLogoutView() {
    return std::make_shared<ShownLogoutView>(viewManager_);
}
std::shared_ptr<IInfoView> AuthenticationViewFactory::CreateInfoView() {
    return std::make_shared<ShownInfoView>(viewManager_);
}
std::shared_ptr<IAuthenticationResultView>
AuthenticationViewFactory::CreateAuthenticationResultView() {
    return std::make_shared<ShownResultView>(viewManager_, restart_);
}

// The command refers to the registry and to the commands themselves, so both must still exist
// whenever it runs.
DefaultAuthenticationViews::DefaultAuthenticationViews(AuthenticationViewFactoryRegistry& registry,
                                                       IUIViewManager& viewManager,
                                                       RestartAfterSignIn& newBeginning,
                                                       Commands& commands)
    : factory_(viewManager, newBeginning) {
    registry.SetDefault(factory_);
    commands.Add(
        "Account.Views",
        "Uses the default views for signing in, or the game's own, during this run",
        {{"whose", [] { return std::vector<std::string>{"default", "own"}; }}},
        [&](std::string whose) {
            // Any other word fails and leaves the present choice as it was.
            if (whose != "default" && whose != "own")
                return commands.Fail("The views must be default or own, not \"" + whose + "\"");
            registry.PreferDefault(whose == "default");
        });
}
}  // namespace PlatformAuthenticationViews
