#include "ChatTabButton.h"

#include "engine/canvas/text.h"
#include "foundation/text/format.h"
#include "social/chat/Chat.h"
#include "social/teams/ITeamUserAccount.h"
#include "ui/languages/L.h"

namespace teams {
void ChatTabButton::Members(MemberList& m) {
    m("active", active_);
    m("inactive", inactive_);
    m("news", news_);
}

void ChatTabButton::Inject(const ChatServices& services) {
    s_ = &services;
    lastReceived_ = s_->chat.GetLatestMessage().CreatedAt;
    fetched_ = s_->chat.SynchronizationEnded.Connect([this] { OnSynchronized(); });
    news_->SetActive(false);
    ShowOnline();
}

// Players who open or leave the chat have seen all messages.
void ChatTabButton::Inject(ITabFactoryRegistry&, ITeamTabEvents& events) {
    tabShown_ = events.TabContentShown.Connect([this](const std::string& identifier) {
        const bool isShown = identifier == ContentIdentifiers::CHAT_IDENTIFIER;
        if (isShown != std::exchange(isShown_, isShown)) news_->SetActive(false);
        if (s_) ShowOnline();  // a new member may have joined
    });
}

// The number of members may be older than the number online, so it's corrected if it's smaller.
void ChatTabButton::ShowOnline() const {
    const int online = std::max(s_->chat.GetOnlineMembersCount(), 1);
    const std::string text = Format(L::Get("Online {0}/{1}"), online,
                                    std::max(s_->account.MyTeam().MemberCount(), online));
    active_->Set(text);
    inactive_->Set(text);
}

void ChatTabButton::OnSynchronized() {
    ShowOnline();
    const ChatMessage latest = s_->chat.GetLatestMessage();
    const bool isMine = latest.Sender && latest.Sender->Id() == s_->account.MyProfileId();
    if (IsTimeALaterThanTimeB(latest.CreatedAt, lastReceived_) && !isMine) news_->SetActive(true);
    lastReceived_ = latest.CreatedAt;
}
}  // namespace teams
