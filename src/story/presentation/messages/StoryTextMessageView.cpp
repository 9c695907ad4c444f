/*
 * Stacks slips downwards in a column and moves the column up, so that the newest slip ends at the
 * same height. AddMessage places the slip, then grows it, scrolls and hides old slips in parallel,
 * and only then waits for a tap. The handlers for taps and skips just clear flags, which that
 * routine checks. messagesOffset_ links placing and scrolling: it's the depth at which the next
 * slip goes.
 */
#include "StoryTextMessageView.h"

#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/members.h"

#include <algorithm>

void StoryTextMessageView::Members(MemberList& m) {
    m("messageTemplate", messageTemplate_);
    m("messagesPivot", messagesPivot_);
    m("maxMessageHeight", maxMessageHeight_, "Messages above this are hidden");
    m("messagesLeftPosition", messagesLeftPosition_);
    m("messagesRightPosition", messagesRightPosition_);
    m("tapToContinueText", tapToContinueText_);
    m("continueButton", continueButton_);
    m("moveMessagesUpCurve", moveMessagesUpCurve_);
    m("messageSpacing", messageSpacing_);
}

void StoryTextMessageView::Actions(ActionList& a) {
    a("OnTapToContinue", [this] { OnTapToContinue(); });
}

void StoryTextMessageView::EnableContinueButton(bool enabled) {
    tapToContinueText_->SetActive(enabled);
    continueButton_->SetActive(enabled);
}

// Moves the whole column to this side, with all its messages.
void StoryTextMessageView::SetLayout(StoryTextMessagePosition position) {
    Node& side = position == StoryTextMessagePosition::Right ? *messagesRightPosition_
                                                             : *messagesLeftPosition_;
    if (messagesPivot_->Parent() != &side) messagesPivot_->SetParent(side);
    messagesPivot_->position.x = 0;
    // Later, y holds how far the column has scrolled, which must stay.
    if (messages_.empty()) messagesPivot_->position.y = 0;
}

// ---------------------------------------------------------------- a new message
StoryTextMessageUI& StoryTextMessageView::Add(const std::string& character,
                                              const std::string& messageBody,
                                              StoryTextMessageType messageType) {
    Node& slip = *messageTemplate_.Copy(*messagesPivot_);
    slip.SetLayerRecursively(Owner().layer);
    StoryTextMessageUI& message = *slip.Find<StoryTextMessageUI>();
    message.Init(character, messageBody, messageType);
    slip.position = {message.XOffset(), -messagesOffset_, 0};
    // With heights of 160 and 120 and a spacing of 5, the slips are at 0 and -165, and the next
    // one goes to -290.
    messagesOffset_ += message.Height() + messageSpacing_;
    messages_.emplace_back(message);
    return message;
}

Routine StoryTextMessageView::AddMessage(std::string character, std::string messageBody,
                                         StoryTextMessageType messageType, bool waitForTap) {
    EnableContinueButton(false);
    mayWaitForTap_ = waitForTap;
    // Taken before Add increases it. Raising the column by the new slip's depth brings that slip
    // to 0, such as -165 + 165.
    const float above = messagesOffset_;
    StoryTextMessageUI& message = Add(character, messageBody, messageType);
    co_yield FiberHelper::RunParallel({message.Show(), ScrollMessages(above), RemoveTopMessages()});
    // OnSkip may have cleared mayWaitForTap_ during the animations, so waitForTap no longer counts
    // here.
    EnableContinueButton(mayWaitForTap_);
    waitingForContinueTap_ = mayWaitForTap_;
    while (waitingForContinueTap_) co_yield NextStep;
    EnableContinueButton(false);  // the next message may take a while
}

Routine StoryTextMessageView::ScrollMessages(float toHeight) {
    const Ref<Node> column = messagesPivot_;
    const float from = column->position.y;
    co_yield FiberAnimation::Animate(0, moveMessagesUpCurve_, [column, from, toHeight](float part) {
        // Halfway from 165 to 290, the column is at 227.5. The clamp keeps a curve that overshoots
        // from moving it past the target.
        if (column) column->position.y = from + (toHeight - from) * std::clamp(part, 0.0f, 1.0f);
    });
}

// Hides the slips that are already above the limit. They disappear while the column moves up.
Routine StoryTextMessageView::RemoveTopMessages() {
    // World heights can be compared whatever the nodes' parents are. They're read before this
    // scroll, so a slip that only now passes the limit is hidden with a later message.
    const float limit = maxMessageHeight_->WorldPosition().y;
    return Hide(
        [limit](const StoryTextMessageUI& one) { return one.Owner().WorldPosition().y > limit; });
}

// The slips are chosen during the call, and hidden ones stay in messages_.
Routine StoryTextMessageView::Hide(const std::function<bool(const StoryTextMessageUI&)>& isMeant) {
    std::vector<Routine> all;
    for (const Ref<StoryTextMessageUI>& one : messages_)
        if (one && !one->IsHidden() && isMeant(*one)) all.push_back(one->Hide());
    return FiberHelper::RunParallel(std::move(all));
}

// ---------------------------------------------------------------- opening and closing
Routine StoryTextMessageView::AnimateIn() { co_return; }

Routine StoryTextMessageView::AnimateOut() {
    EnableContinueButton(false);
    return Hide([](const StoryTextMessageUI&) { return true; });
}
