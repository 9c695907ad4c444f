#include "AccountWidgets.h"

#include "LoginViews.h"
#include "cloud/users/IExternalAccountRepository.h"
#include "engine/motion/skelda_extensions.h"
#include "engine/node/rectangle.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"

// ---------------------------------------------------------------- kinds of accounts
static bool IsValid(const IAccount& account, const std::string& type) {
    return account.IsPlatformSupported(type) && account.IsAccountTypeEnabled(type);
}

std::optional<std::string> ExternalAccountTypeProvider::TryGetTypeForCurrentPlatform() const {
    if (account_.IsUserLoggedIn()) {
        const auto user = account_.GetExternalUser();
        return user ? std::optional(user->AccountType) : std::nullopt;
    }
    std::string all;
    for (const IExternalAccount* const account : accounts_.GetRegisteredAccountTypes())
        if (const std::string type = account->AccountType(); IsValid(account_, type))
            all += (all.empty() ? "" : "-") + type;
    return all.empty() ? std::nullopt : std::optional(all);
}

bool ExternalAccountTypeProvider::IsAccountTypeAvailable(std::string_view accountTypeId) const {
    return accounts_.IsAccountTypeSupported(accountTypeId) &&
           IsValid(account_, std::string(accountTypeId));
}

// ---------------------------------------------------------------- signed in or not
void LoggedInWidget::Members(MemberList& m) {
    m("notLoggedInState", notLoggedInState_);
    m("loggedInState", loggedInState_);
}

void LoggedInWidget::SetLoggedIn(bool isLoggedIn) {
    loggedInState_->SetActive(isLoggedIn);
    notLoggedInState_->SetActive(!isLoggedIn);
}

// Also listens to UserChanged: no other event is raised when players are signed out because the
// game no longer supports their kind of account.
LoggedInWidgetController::LoggedInWidgetController(IAccount& account)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      account_(account),
      loggedIn_(account.LoggedIn.Connect([this] { RefreshAll(); })),
      loggedOut_(account.LoggedOut.Connect([this] { RefreshAll(); })),
      userChanged_(account.UserChanged.Connect([this](const CloudUser*) { RefreshAll(); })) {}

void LoggedInWidgetController::InitializeComponent(ILoggedInWidget& widget) {
    widgets_.push_back(&widget);
    widget.SetLoggedIn(account_.IsUserLoggedIn());
}

// A widget may create or destroy others when it changes.
void LoggedInWidgetController::RefreshAll() {
    for (ILoggedInWidget* const widget : std::vector(widgets_))
        if (Contains(widgets_, widget)) widget->SetLoggedIn(account_.IsUserLoggedIn());
}

// ---------------------------------------------------------------- the kind of account
void ExternalAccountTypeButtonVisualizerController::InitializeComponent(
    ExternalAccountTypeButtonVisualizer& visualizer) {
    const auto type = types_.TryGetTypeForCurrentPlatform();
    Node* const button =
        type ? ExternalAccountTypeButtonDatabase::CreateButton(*type, visualizer.Container())
             : nullptr;
    if (!button) return;
    button->GetRectangle().Write({});  // fills the container
    button->rotation = {};
}

// ---------------------------------------------------------------- an animated button
void AnimatingLoginButton::Members(MemberList& m) {
    m("useBaseElementAnimation", useBaseElementAnimation_);
    m("animationSequence", animationSequence_);
    m("pauseTime", pauseTime_);
    m("loop", loop_);
    m("useSkeletonAnimation", useSkeletonAnimation_);
    m("skeletonGraphic", skeletonGraphic_);
}

void AnimatingLoginButton::SetState(bool appleAvailable, bool googleAvailable) {
    if (useSkeletonAnimation_ && skeletonGraphic_)
        SkeldaExtensions::PlayAnimation(*skeletonGraphic_, 0,
                                        appleAvailable == googleAvailable ? "AppleGoogle"
                                        : appleAvailable                  ? "Apple"
                                                                          : "Google",
                                        Loop::Yes, ForceUpdate::No);
    if (!useBaseElementAnimation_ || animationSequence_.empty()) return;
    for (const auto& element : animationSequence_) element->SetInstantOut();
    animationSequence_.front()->SetInstantIn();
    fiber_.Start(AnimateSequence(animationSequence_, pauseTime_, loop_));
}

Routine AnimatingLoginButton::AnimateSequence(Sequence sequence, float pauseTime, bool loop) {
    do {
        for (std::size_t i = 0; i < sequence.size(); ++i) {
            co_yield Fiber::Wait(pauseTime);
            const auto &out = sequence[i], &in = sequence[(i + 1) % sequence.size()];
            if (!out || !in) co_return;
            co_yield FiberHelper::RunParallel({out->AnimateOut(), in->AnimateIn()});
        }
    } while (loop);
}

void AnimatingLoginButtonController::InitializeComponent(AnimatingLoginButton& button) {
    button.SetState(types_.IsAccountTypeAvailable("apple"),
                    types_.IsAccountTypeAvailable("google"));
}
