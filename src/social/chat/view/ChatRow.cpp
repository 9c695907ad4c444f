#include "ChatRow.h"

#include "cloud/profiles/PersonRow.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "engine/text/text_marks.h"
#include "foundation/time/date.h"
#include "social/teams/ChatMessages.h"
#include "social/teams/lists/ListEntry.h"
#include "ui/languages/L.h"
#include "ui/languages/PassedTime.h"
#include "ui/views/widgets/ChoiceWidgets.h"

namespace teams {
void ChatRow::Members(MemberList& m) {
    m("person", person_);
    m("text", text_);
    m("date", date_);
    m("cups", cups_, "As many as may be asked for; each has a child that is shown when it's full");
    m("info", info_);
    m("help", help_);
}

void ChatRow::Actions(ActionList& a) {
    a("Info", [this] { info_->SetActive(!info_->ActiveSelf()); });
}

void ChatRow::OnCreated() {
    if (help_)
        helpPressed_ = help_->ButtonPressed.Connect(
            [this] { Owner().Find<ListEntry>()->ButtonPressed.Raise(); });
}

static std::string DateOf(const std::string& createdAt) {
    DateTime time;
    return FromText(createdAt, time)
               ? TellPassedTime(time).value_or(L::Get("More than a month ago."))
               : "";
}

void ChatRow::Show(const RequestChatMessage& message, std::string_view ownProfileId, bool canHelp) {
    if (person_ && message.Sender) person_->Show(message.Sender->Name(), message.Sender->Avatar());
    if (text_) text_->Set(WithoutMarks(message.MessageText(ownProfileId)));
    if (date_) date_->Set(DateOf(message.CreatedAt));
    if (help_) canHelp ? help_->EnableButton() : help_->DisableButton();
    if (!cups_) return;
    int place = 0;
    for (Node* const cup : cups_->Children()) cup->SetActive(place++ < message.AmountRequested());
    ShowReceived(received_ = message.AmountReceived());
}

void ChatRow::ShowReceived(int received) const {
    int place = 0;
    for (const Node* const cup : cups_->Children())
        cup->Children().at(0)->SetActive(place++ < received);
}

void ChatRow::ShowHelped() const {
    help_->DisableButton();
    ShowReceived(received_ + 1);
}
}  // namespace teams
