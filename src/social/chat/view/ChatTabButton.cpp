#include "ChatTabButton.h"

#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "social/chat/Chat.h"
#include "social/teams/ITeamUserAccount.h"
#include "ui/languages/L.h"

namespace teams {
void ChatTabButton::Members(MemberList& m) {
    m("active", activeText_);
    m("inactive", inactiveText_);
    m("news", newsBadge_);
}

void ChatTabButton::Inject(const ChatServices& services) {
    services_ = &services;
    lastReceived_ = services_->chat.GetLatestMessage().CreatedAt;
    fetched_ = services_->chat.SynchronizationEnded.Connect([this] { OnSynchronized(); });
    newsBadge_->SetActive(false);
    ShowOnlineCount();
}

// Players who open or leave the chat have seen all messages.
void ChatTabButton::Inject(ITabFactoryRegistry&, ITeamTabEvents& events) {
    tabShown_ = events.TabContentShown.Connect([this](const std::string& identifier) {
        const bool isShown = identifier == ContentIdentifiers::CHAT_IDENTIFIER;
        if (isShown != std::exchange(isShown_, isShown)) newsBadge_->SetActive(false);
        if (services_) ShowOnlineCount();  // a new member may have joined
    });
}

// The number of members may be older than the number online, so it's corrected if it's smaller.
void ChatTabButton::ShowOnlineCount() const {
    const int online = std::max(services_->chat.GetOnlineMembersCount(), 1);
    const std::string text = Format(L::Get("Online {0}/{1}"), online,
                                    std::max(services_->account.MyTeam().MemberCount(), online));
    activeText_->Set(text);
    inactiveText_->Set(text);
}

void ChatTabButton::OnSynchronized() {
    ShowOnlineCount();
    const ChatMessage latest = services_->chat.GetLatestMessage();
    const bool isMine = latest.Sender && latest.Sender->Id() == services_->account.MyProfileId();
    if (IsTimeALaterThanTimeB(latest.CreatedAt, lastReceived_) && !isMine)
        newsBadge_->SetActive(true);
    lastReceived_ = latest.CreatedAt;
}
}  // namespace teams
