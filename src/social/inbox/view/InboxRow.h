// A row of the inbox: an item that the player can answer.
#pragma once
#include "engine/node/node.h"

#include <functional>

class GrayableButton;
class PersonRow;
class Text;

namespace teams {
struct InboxEntry;

class InboxRow : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Show(const InboxEntry& item, bool canReceiveLives) const;
    void ShowResponse(std::string text) const;           // in place of the buttons
    Node& FlightStart() const { return *flightStart_; }  // where claimed lives fly from
    void RemoveFlyingIcons() const;
    void HideButtons() const { ShowButtons(false); }

    std::function<void(bool accepts)> onAnswer;
    bool isAnswering = false;  // set by the owner

private:
    void ShowButtons(bool shown) const;

    Ref<PersonRow> person_;
    Ref<Text> text_;    // what the item is about
    Ref<Text> amount_;  // of lives
    Ref<GrayableButton> claimButton_;
    std::vector<Ref<Node>> buttons_;
    Ref<Text> response_;
    Ref<Node> flightStart_;
};
}  // namespace teams
