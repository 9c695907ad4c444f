/*
 * Runs the button for asking the team for help, and brings its look up to date at each update. A
 * press starts Request, which goes through HelpRequester and raises Sent on success, whereupon an
 * open chat tab fetches the chat. While that fiber runs, further presses are ignored, the label is
 * empty and the processing indicator is shown.
 */
#include "RequestButton.h"

#include "HelpRequester.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "social/chat/Chat.h"
#include "social/chat/ViewChatState.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ChoiceWidgets.h"

#include <cmath>

namespace teams {
void RequestButton::Members(MemberList& m) {
    m("button", button_);
    m("processing", processingIndicator_);
}

// Also works if the button is grey, so that ShowInvalidReason can explain why.
void RequestButton::Actions(ActionList& a) {
    a("Ask", [this] { Ask(); });
}

void RequestButton::Ask() {
    if (services_ && requestFiber_.IsTerminated()) requestFiber_.Start(Request());
}

void RequestButton::Inject(const ChatServices& services) {
    services_ = &services;
    // Searches the messages once now and after each synchronization, and keeps the answer, so that
    // OnUpdate doesn't have to search them every time.
    const auto look = [this] {
        hasBoosters_ = services_->requester.FindClaimableBoosters().has_value();
    };
    pressed_ = button_->ButtonPressed.Connect([this] { Ask(); });
    fetched_ = services_->chat.SynchronizationEnded.Connect(look);
    look();
}

void RequestButton::OnUpdate() {
    if (!services_) return;
    const bool isValid = !hasBoosters_ && services_->requester.GetSecondsToWait() <= 0;
    if (isValid != button_->IsButtonEnabled())
        isValid ? button_->EnableButton() : button_->DisableButton();
    button_->SetAllLabelsText(Label());
    processingIndicator_->SetActive(!requestFiber_.IsTerminated());
}

std::string RequestButton::Label() const {
    if (!requestFiber_.IsTerminated()) return "";
    // Shows whole seconds and never 0 while there is a wait: 0.4 seconds left give 1, and 59.2
    // give 60.
    const double wait = services_->requester.GetSecondsToWait();
    return wait > 0 ? L::FormatSecondsAsColumnSeparated(std::int64_t(std::floor(wait)) + 1, "",
                                                        TimeFormatOptions::HideHoursIfZero)
                    : L::Get("Request");
}

Routine RequestButton::Request() {
    // Keeps waiting refreshes away from the list until the routine ends, whether or not the player
    // asks for something.
    const ViewChatState::Hold hold = services_->viewChatState.HoldRefresh();
    // Checked anew, because a press on the grey button gets here too, and hasBoosters_ is only as
    // recent as the last synchronization.
    if (!services_->requester.IsValid()) {
        co_yield services_->requester.ShowInvalidReason();
        co_return;
    }
    const EnumeratorResult<bool> wasAsked;
    co_yield services_->requester.RequestHelp(wasAsked);
    if (wasAsked) services_->chat.Sent.Raise();
}
}  // namespace teams
