/*
 * Switches between the buttons and the input field, and hands the text to the chat when the field
 * closes. Text from a field that lost the focus goes to AddUnsentText, and the next "Write" fills
 * the field from TakeUnsentText.
 */
#include "ChatWriting.h"

#include "engine/node/node.h"
#include "engine/text/normalized_names.h"
#include "social/chat/Chat.h"

namespace teams {
void ChatWriting::Members(MemberList& m) {
    m("buttons", buttonsPivot_);
    m("writing", fieldPivot_);
    m("field", field_);
}

void ChatWriting::Actions(ActionList& a) {
    a("Write", [this] {
        SetFieldVisible(true);
        field_->Set(chat_->TakeUnsentText());
        field_->Begin();
    });
}

void ChatWriting::Inject(const ChatServices& services) {
    chat_ = &services.chat;
    closed_ = field_->Closed.Connect(
        [this](TextEntry::State how, const std::string& typed) { OnClosed(how, typed); });
    // Sets the starting state, no matter which of the two nodes was active before.
    SetFieldVisible(false);
}

void ChatWriting::SetFieldVisible(bool shown) const {
    buttonsPivot_->SetActive(!shown);
    fieldPivot_->SetActive(shown);
}

// Keeps spaces around the text, but doesn't send a message that has nothing else.
void ChatWriting::OnClosed(TextEntry::State how, const std::string& typed) const {
    SetFieldVisible(false);
    // Only LostFocus and Done use the text. With another state, it's dropped here.
    if (how == TextEntry::State::LostFocus) chat_->AddUnsentText(typed);
    if (how == TextEntry::State::Done && !NormalizeName(typed).empty()) chat_->SendMessage(typed);
}
}  // namespace teams
