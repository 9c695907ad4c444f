#include "InboxRow.h"

#include "cloud/profiles/NameToShow.h"
#include "cloud/profiles/PersonRow.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/text/format.h"
#include "social/inbox/TeamInbox.h"
#include "ui/languages/L.h"
#include "ui/views/widgets/ChoiceWidgets.h"

namespace teams {
void InboxRow::Members(MemberList& m) {
    m("person", person_);
    m("text", text_);
    m("amount", amount_);
    m("claim", claimButton_);
    m("buttons", buttons_);
    m("response", response_);
    m("flight", flightStart_, "Where claimed lives start");
}

void InboxRow::Actions(ActionList& a) {
    a("Accept", [this] { onAnswer(true); });
    a("Reject", [this] { onAnswer(false); });
}

// The text after the first sender's name.
static std::string GetSenderInfo(int entries) {
    if (entries < 2) return L::Get("has sent you a life");
    return Format(entries == 2 ? L::Get("and {0} other have sent you lives")
                               : L::Get("and {0} others have sent you lives"),
                  entries - 1);
}

void InboxRow::Show(const InboxEntry& item, bool canReceiveLives) const {
    person_->Show(item.Sender.Name, item.Sender.Avatar);
    const int lives = int(item.LifeIds.size());
    if (item.Type == InboxItemTypes::INVITE)
        text_->Set(Format(L::Get("invited you to {0}"), NameToShow(item.TeamData.Name)));
    if (item.Type == InboxItemTypes::LIVES) text_->Set(GetSenderInfo(lives));
    if (amount_) amount_->Set(std::to_string(lives));
    if (claimButton_)
        canReceiveLives ? claimButton_->EnableButton() : claimButton_->DisableButton();
    ShowButtons(true);
    if (response_) response_->Owner().SetActive(false);
}

void InboxRow::RemoveFlyingIcons() const {
    for (Node* const icons : flightStart_->Children()) icons->Destroy();
}

void InboxRow::ShowButtons(bool shown) const {
    for (const Ref<Node>& button : buttons_) button->SetActive(shown);
}

void InboxRow::ShowResponse(std::string text) const {
    HideButtons();
    response_->Owner().SetActive(true);
    response_->Set(std::move(text));
}
}  // namespace teams
