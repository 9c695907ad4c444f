#include "ChatRow.h"

#include "cloud/profiles/PersonRow.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "engine/text/text_marks.h"
#include "foundation/text/format.h"
#include "foundation/time/date_helper.h"
#include "social/teams/ChatMessages.h"
#include "social/teams/lists/ListEntry.h"
#include "ui/toolkit/languages/L.h"
#include "ui/views/widgets/ChoiceWidgets.h"

#include <algorithm>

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

// "2 hours ago", in the player's language.
static std::string Translate(std::string_view date) {
    const std::pair<std::string_view, std::string> endings[] = {
        {" weeks ago", L::Get("{0} weeks ago")},     {"1 week ago", L::Get("1 week ago")},
        {" days ago", L::Get("{0} days ago")},       {"yesterday", L::Get("yesterday")},
        {" hours ago", L::Get("{0} hours ago")},     {"1 hour ago", L::Get("1 hour ago")},
        {" minutes ago", L::Get("{0} minutes ago")}, {"1 minute ago", L::Get("1 minute ago")},
        {"just now", L::Get("just now")}};
    const auto found = std::ranges::find_if(
        endings, [&](const auto& ending) { return date.ends_with(ending.first); });
    return Format(found->second, date.substr(0, date.find(' ')));
}

static std::string DateOf(const std::string& createdAt) {
    DateTime time;
    if (!FromText(createdAt, time)) return "";
    const TimeSpan passed = DateTime::UtcNow() - time.ToUtc();
    // The service's clock may be ahead.
    const auto date = PrettyDate::GetPrettyDate(DateTime::Now() - std::max(passed, TimeSpan()));
    return date ? Translate(*date) : L::Get("More than a month ago.");
}

void ChatRow::Show(const RequestChatMessage& message, bool canHelp) {
    if (person_ && message.Sender) person_->Show(message.Sender->Name(), message.Sender->Avatar());
    if (text_) text_->Set(WithoutMarks(message.MessageText()));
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
