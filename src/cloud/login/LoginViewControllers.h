// Controllers for the game's own views for signing in and out.
#pragma once
#include "LoginViews.h"
#include "ui/views/stack/IViewPresentation.h"

class RestartAfterSignIn;

// Owns one view, from its creation until it's closed.
template <class Contract, class View> class AuthenticationViewController : public Contract {
public:
    // False before Create, false while the view exists, and true once view_ is empty again.
    // Without wasShown_, a controller that hasn't created its view yet would count as closed.
    bool IsClosed() const override { return wasShown_ && !view_; }
    void Close() override {
        // Empties view_ first, so a second Close finds nothing to do, even if it comes during the
        // call below.
        const Ref<View> view = std::exchange(view_, {});
        if (view) presentation_.CloseAndDestroyView(*view, Animate::Yes);
    }

protected:
    explicit AuthenticationViewController(IViewPresentation& presentation)
        : presentation_(presentation) {}

    // Must come before Appear, which dereferences view_. The reference returned is valid while the
    // view exists.
    View& Create(const std::string& path) {
        view_ = CreateView<View>(path);
        // Passes the click on without closing anything: it's up to the listener to call Close.
        closeClicked_ = view_->CloseViewClicked.Connect([this] { this->CloseViewClicked.Raise(); });
        wasShown_ = true;
        return *view_;
    }
    // An ordinary function and not a coroutine, so the view is shown during the call itself. The
    // routine it returns is for waiting until the animations end.
    Routine Appear() {
        presentation_.ShowView(*view_);
        return presentation_.WaitForAnimatingViews();
    }

private:
    IViewPresentation& presentation_;
    Ref<View> view_;
    Connection closeClicked_;
    bool wasShown_ = false;
};

class LoginViewController final : public AuthenticationViewController<ILoginView, LoginView> {
public:
    explicit LoginViewController(IViewPresentation& presentation)
        : AuthenticationViewController(presentation) {}
    Routine Initialize(std::vector<std::string> keys) override;

private:
    // Holds the connection of the info button and one for each account button that was created.
    std::vector<Connection> connections_;
};

class LogoutViewController final : public AuthenticationViewController<ILogoutView, LogoutView> {
public:
    explicit LogoutViewController(IViewPresentation& presentation)
        : AuthenticationViewController(presentation) {}
    Routine Initialize(std::string key) override;

private:
    Connection pressed_;
};

class InfoViewController final : public AuthenticationViewController<IInfoView, InfoView> {
public:
    explicit InfoViewController(IViewPresentation& presentation)
        : AuthenticationViewController(presentation) {}
    // The accounts are ignored: nothing set up here depends on them.
    Routine Initialize(std::vector<std::string>) override;
};

// When this view closes after a successful sign-in, the game usually restarts with the player's
// progress.
class AuthenticationResultViewController final
    : public AuthenticationViewController<IAuthenticationResultView, AuthenticationResultView> {
public:
    AuthenticationResultViewController(IViewPresentation& presentation,
                                       RestartAfterSignIn& newBeginning)
        : AuthenticationViewController(presentation), restart_(newBeginning) {}
    Routine Show(AuthenticationResult result) override;
    // Also true if the game won't restart: the player has kept their own progress, or the game is
    // about to quit.
    bool IsClosed() const override;
    void Close() override;

private:
    RestartAfterSignIn& restart_;
    // Set by Show after a successful login and cleared by Close. While it's true, IsClosed also
    // depends on restart_.
    bool restartsOnClose_ = false;
};

// Returns a new controller from each call and keeps none. The presentation and the restart object
// are passed on by reference, so they must outlive the controllers, not just the factory.
class LoginViewControllerFactory final : public IAuthenticationViewFactory {
public:
    LoginViewControllerFactory(IViewPresentation& presentation, RestartAfterSignIn& newBeginning)
        : presentation_(presentation), restart_(newBeginning) {}

    std::shared_ptr<ILoginView> CreateLoginView() override {
        return std::make_shared<LoginViewController>(presentation_);
    }
    std::shared_ptr<ILogoutView> CreateLogoutView() override {
        return std::make_shared<LogoutViewController>(presentation_);
    }
    std::shared_ptr<IInfoView> CreateInfoView() override {
        return std::make_shared<InfoViewController>(presentation_);
    }
    std::shared_ptr<IAuthenticationResultView> CreateAuthenticationResultView() override {
        return std::make_shared<AuthenticationResultViewController>(presentation_, restart_);
    }

private:
    IViewPresentation& presentation_;
    RestartAfterSignIn& restart_;
};
