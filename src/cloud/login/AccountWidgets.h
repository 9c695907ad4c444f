// Widgets that show whether the player is signed in, and with which kind of account.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "cloud/accounts/IAccount.h"
#include "engine/canvas/text.h"
#include "engine/motion/figure.h"
#include "engine/text/text_marks.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/elements/BaseElementAnimation.h"

struct IExternalAccountRepository;

// The kinds of account that players can sign in with here, or the one that they are signed in with.
struct IExternalAccountTypeProvider {
    virtual ~IExternalAccountTypeProvider() = default;
    // Several are joined, as in "google-apple". Not set if there are none.
    virtual std::optional<std::string> TryGetTypeForCurrentPlatform() const = 0;
    virtual bool IsAccountTypeAvailable(std::string_view accountTypeId) const = 0;
};

class ExternalAccountTypeProvider final : public IExternalAccountTypeProvider {
public:
    ExternalAccountTypeProvider(IAccount& account, IExternalAccountRepository& accounts)
        : account_(account), accounts_(accounts) {}
    std::optional<std::string> TryGetTypeForCurrentPlatform() const override;
    bool IsAccountTypeAvailable(std::string_view accountTypeId) const override;

private:
    const IAccount& account_;
    const IExternalAccountRepository& accounts_;
};

// ---------------------------------------------------------------- signed in or not
struct ILoggedInWidget {
    virtual ~ILoggedInWidget() = default;
    virtual void SetLoggedIn(bool isLoggedIn) = 0;
};

class LoggedInWidget : public Component, public ILoggedInWidget {
public:
    void Members(MemberList& m) override;
    void SetLoggedIn(bool isLoggedIn) override;

private:
    Ref<Node> notLoggedInState_, loggedInState_;
};

// Writes the name of the player's account into the Text on the same node.
class AccountName : public ComponentLifecycleBroadcaster {
public:
    void Show(const std::string& name) const { Owner().Find<Text>()->Set(EscapeMarks(name)); }
};

class AccountNameController final : ComponentLifecycleHandler<AccountName> {
public:
    explicit AccountNameController(const IAccount& account)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable), account_(account) {}

private:
    void InitializeComponent(AccountName& label) override {
        label.Show(account_.GetDisplayName().value_or(""));
    }
    const IAccount& account_;
};

class LoggedInWidgetController final : ComponentLifecycleHandler<ILoggedInWidget> {
public:
    explicit LoggedInWidgetController(IAccount& account);

private:
    void InitializeComponent(ILoggedInWidget& widget) override;
    void TeardownComponent(ILoggedInWidget& widget) override { std::erase(widgets_, &widget); }
    void RefreshAll();

    const IAccount& account_;
    std::vector<ILoggedInWidget*> widgets_;
    Connection loggedIn_, loggedOut_, userChanged_;
};

// ---------------------------------------------------------------- the kind of account
// Shows the button for the available kinds of account, or for the one that the player is signed in
// with. The button is created together with this component.
class ExternalAccountTypeButtonVisualizer : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("container", container_); }
    Node& Container() const { return *container_; }

private:
    Ref<Node> container_;
};

class ExternalAccountTypeButtonVisualizerController final
    : ComponentLifecycleHandler<ExternalAccountTypeButtonVisualizer> {
public:
    explicit ExternalAccountTypeButtonVisualizerController(IExternalAccountTypeProvider& types)
        : ComponentLifecycleHandler(InitializationTiming::Creation), types_(types) {}

private:
    void InitializeComponent(ExternalAccountTypeButtonVisualizer& visualizer) override;
    const IExternalAccountTypeProvider& types_;
};

// ---------------------------------------------------------------- an animated button
// Shows the button's parts in turn, or a figure that plays the animation for the available kinds of
// account.
class AnimatingLoginButton : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void SetState(bool appleAvailable, bool googleAvailable);
    void TerminateAnimation() { fiber_.Terminate(); }

private:
    using Sequence = std::vector<Ref<BaseElementAnimation>>;
    static Routine AnimateSequence(Sequence sequence, float pauseTime, bool loop);

    bool useBaseElementAnimation_ = false, loop_ = false, useSkeletonAnimation_ = false;
    Sequence animationSequence_;
    float pauseTime_ = 0;  // seconds
    Ref<Figure> skeletonGraphic_;
    Fiber fiber_;
};

class AnimatingLoginButtonController final : ComponentLifecycleHandler<AnimatingLoginButton> {
public:
    explicit AnimatingLoginButtonController(IExternalAccountTypeProvider& types)
        : ComponentLifecycleHandler(InitializationTiming::Creation), types_(types) {}

private:
    void InitializeComponent(AnimatingLoginButton& button) override;
    const IExternalAccountTypeProvider& types_;
};
