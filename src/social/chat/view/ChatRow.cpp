/*
 * Fills a row of the chat from a message, and draws the progress of a request as cups. The same
 * class serves plain messages and requests, so Show skips the parts that a row doesn't have. Show
 * also stores the amounts, from which MarkAsHelped later works out the cups that one more life
 * fills, without waiting for the next fetch.
 */
#include "ChatRow.h"

#include "cloud/profiles/PersonRow.h"
#include "engine/canvas/text.h"
#include "engine/motion/clip_player.h"
#include "engine/node/node.h"
#include "engine/text/text_marks.h"
#include "foundation/time/date.h"
#include "social/teams/ChatMessages.h"
#include "social/teams/lists/ListEntry.h"
#include "ui/languages/L.h"
#include "ui/languages/PassedTime.h"
#include "ui/views/widgets/ChoiceWidgets.h"

#include <algorithm>

namespace teams {
void ChatRow::Members(MemberList& m) {
    m("person", person_);
    m("text", text_);
    m("date", date_);
    m("cups", cupsPivot_,
      "Cups that fill up as lives arrive. Each must have the full cup as its first child, with a "
      "clip \"Fill\"");
    m("info", info_);
    m("thanks", thanks_, "Part of the info, shown if helpers get coins");
    m("help", helpButton_);
}

void ChatRow::Actions(ActionList& a) {
    a("Info", [this] { info_->SetActive(!info_->ActiveSelf()); });
}

void ChatRow::OnCreated() {
    // Passes the press on to the ListEntry of the same node, where a running tutorial listens for
    // it as well.
    if (helpButton_)
        helpPressed_ = helpButton_->ButtonPressed.Connect(
            [this] { Owner().Find<ListEntry>()->ButtonPressed.Raise(); });
}

static std::string DateOf(const std::string& createdAt) {
    DateTime time;
    return FromText(createdAt, time)
               ? FormatPassedTime(time).value_or(L::Get("More than a month ago."))
               : "";
}

void ChatRow::Show(const RequestChatMessage& message, std::string_view ownProfileId, Help help) {
    if (person_ && message.Sender) person_->Show(message.Sender->Name(), message.Sender->Avatar());
    if (text_) text_->Set(EscapeMarks(message.MessageText(ownProfileId)));
    if (date_) date_->Set(DateOf(message.CreatedAt));
    if (helpButton_) help.IsPossible ? helpButton_->EnableButton() : helpButton_->DisableButton();
    if (thanks_) thanks_->SetActive(help.HasReward);
    if (!cupsPivot_) return;
    // Both amounts have to be set before the loop, because CountFullCups reads requested_.
    requested_ = message.AmountRequested();
    received_ = message.AmountReceived();
    int place = 0;
    for (Node* const cup : cupsPivot_->Children()) {
        cup->Children().at(0)->SetActive(place < CountFullCups(received_));
        cup->SetActive(place++ < requested_);
    }
}

// Scales the amount to the cups in use and rounds down. With 10 requested, 5 cups and 4 received,
// 4 * 5 / 10 = 2 cups are full. Receiving more than was requested fills no more than the cups in
// use, and a request for 0 gives 0 instead of a division by zero.
int ChatRow::CountFullCups(int received) const {
    const int cups = std::min(int(cupsPivot_->Children().size()), requested_);
    return requested_ > 0 ? std::min(received * cups / requested_, cups) : 0;
}

// Needs a row with a help button and cups, and a call of Show before it. The stored amount stays
// as it is until the next Show.
void ChatRow::MarkAsHelped() const {
    helpButton_->DisableButton();
    // One more life doesn't always fill a cup. With 10 requested and 5 cups, going from 4 to 5
    // received stays at 2 full cups, while going from 5 to 6 fills the third, at index 2.
    for (int i = CountFullCups(received_); i < CountFullCups(received_ + 1); ++i) {
        Node& full = *cupsPivot_->Children().at(std::size_t(i))->Children().at(0);
        full.SetActive(true);
        full.Find<ClipPlayer>()->Play("Fill");
    }
}
}  // namespace teams
