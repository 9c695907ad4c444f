#include "ChatWriting.h"

#include "engine/node/node.h"
#include "engine/text/as_read.h"
#include "social/chat/Chat.h"

namespace teams {
void ChatWriting::Members(MemberList& m) {
    m("buttons", buttons_);
    m("writing", writing_);
    m("field", field_);
}

void ChatWriting::Actions(ActionList& a) {
    a("Write", [this] {
        ShowField(true);
        field_->Set(chat_->TakeUnsent());
        field_->Begin();
    });
}

void ChatWriting::Inject(const ChatServices& services) {
    chat_ = &services.chat;
    closed_ = field_->Closed.Connect(
        [this](TextEntry::State how, const std::string& typed) { OnClosed(how, typed); });
    ShowField(false);
}

void ChatWriting::ShowField(bool shown) const {
    buttons_->SetActive(!shown);
    writing_->SetActive(shown);
}

// Keeps spaces around the text, but doesn't send a message that has nothing else.
void ChatWriting::OnClosed(TextEntry::State how, const std::string& typed) const {
    ShowField(false);
    if (how == TextEntry::State::LostFocus) chat_->KeepUnsent(typed);
    if (how == TextEntry::State::Done && !AsRead(typed).empty()) chat_->SendMessage(typed);
}
}  // namespace teams
