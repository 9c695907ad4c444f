#include "UnreadBadges.h"

#include "engine/canvas/text.h"
#include "support/talk/IConversations.h"
#include "support/talk/UnreadMessages.h"
#include "ui/toolkit/labels/UILabel.h"

namespace support {
void UnreadMessagesWidget::Members(MemberList& m) {
    m("pivot", pivot_);
    m("label", label_);
}

void UnreadMessagesWidget::Show(int count) {
    pivot_->SetActive(count > 0);
    label_->Set(std::to_string(count));
}

void MessagesBadgeBehaviour::Members(MemberList& m) {
    m("badge", badge_);
    m("label", label_);
}

void MessagesBadgeBehaviour::Show(int count) {
    badge_->SetActive(count > 0);
    label_->SetText(std::to_string(count));
}

// ---------------------------------------------------------------- all badges
// Returns 0 if the service has reported nothing but engagement rewards, because they have no
// message to read.
static int Visible(int count, const IUnreadMessages& unreadMessages) {
    return unreadMessages.HasMessageWithDifferentContext(MessageContext::FACEBOOK) ? count : 0;
}

UnreadBadges::UnreadBadges(IConversations& conversations, IUnreadMessages& unreadMessages)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      unreadMessages_(unreadMessages),
      newMessages_(unreadMessages.NewMessagesAvailable.Connect(
          [this](const std::vector<Message>& messages) { UpdateAllBadges(int(messages.size())); })),
      loaded_(conversations.Loaded.Connect(
          [this, &conversations] { UpdateAllBadges(conversations.CountUnread()); })) {}

void UnreadBadges::InitializeComponent(IUnreadBadge& badge) {
    badges_.push_back(&badge);
    badge.Show(
        Visible(unreadMessages_.GetNumberOfUnreadMessagesAvailableOnServer(), unreadMessages_));
}

void UnreadBadges::UpdateAllBadges(int count) {
    shownCount_ = Visible(count, unreadMessages_);
    for (IUnreadBadge* const badge : badges_) badge->Show(shownCount_);
}
}  // namespace support
