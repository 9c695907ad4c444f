#include "AgeInfoViews.h"

#include "engine/canvas/text.h"
#include "engine/host/host.h"
#include "foundation/fibers/fiber_helper.h"
#include "mainflow/settings/SettingsLabels.h"

// ---------------------------------------------------------------- the buttons
void AgeInfoIncrementButton::OnPointer(const PointerEvent& event) {
    if (event.action == PointerAction::Up) return Release();
    RaiseIncrement();
    repeating_.Start(Repeat());
}

void AgeInfoIncrementButton::Release() {
    repeating_.Terminate();
    pressedTime_ = 0;
    currentValue_ = 1;
}

// The steps are 1, 2, 4, 6 and so on.
Routine AgeInfoIncrementButton::Repeat() {
    constexpr float firstWait = 0.5f, interval = 0.1f, untilLargerSteps = 2;
    co_yield FiberHelper::Wait(firstWait);
    for (;;) {
        co_yield FiberHelper::Wait(interval);
        RaiseIncrement();
        pressedTime_ += interval;
        if (pressedTime_ < untilLargerSteps) continue;
        pressedTime_ = 0;
        currentValue_ += currentValue_ == 1 ? 1 : 2;
    }
}

// ---------------------------------------------------------------- the views
namespace AgeInfo {
// Opens the game's own page if the address is empty.
static void OpenPage(const std::string& address, void (*openOwn)()) {
    if (address.empty())
        openOwn();
    else
        Host::Current().OpenAddress(address);
}

void UserConsentView::Actions(ActionList& a) {
    a("Confirm", [this] { Confirm(); });
    a("Close", [] { Host::Current().Quit(); });
    a("Information", [this] {
        OpenPage(provider_ ? provider_->Config()->TermsOfServiceURL : "",
                 TermsOfService::ShowTermsOfService);
    });
    a("Privacy", [this] {
        OpenPage(provider_ ? provider_->Config()->PrivacyPolicyURL : "",
                 PrivacyPolicy::ShowPrivacyPolicy);
    });
}

void AgeInfoView::Members(MemberList& m) {
    m("labelAge", labelAge_);
    m("buttonIncrement", buttonIncrement_);
    m("buttonDecrement", buttonDecrement_);
}

void AgeInfoView::OnCreated() {
    incremented_ = buttonIncrement_->OnValueIncrement.Connect([this](int delta) { Change(delta); });
    decremented_ = buttonDecrement_->OnValueIncrement.Connect([this](int delta) { Change(delta); });
    Change(0);
}

void AgeInfoView::Change(int delta) {
    selectedAge_ = std::clamp(selectedAge_ + delta, 0, maxAge);
    labelAge_->Set(std::to_string(selectedAge_) + (selectedAge_ == maxAge ? "+" : ""));
}

void AgeInfoView::Confirm() {
    const int threshold = manager_ ? manager_->GetAgeThreshold() : 0;
    if (selectedAge_ >= threshold)
        Confirmed.Raise(selectedAge_);
    else
        provider_->ShowInvalidAgeView(threshold);
}
}  // namespace AgeInfo
