// A row of the chat: a message with its sender and time, or a request with its amounts.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"

class GrayableButton;
class PersonRow;
class Text;

namespace teams {
class RequestChatMessage;

class ChatRow : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnCreated() override;

    struct Help {
        bool IsPossible = false, HasReward = false;  // HasReward: helpers get coins
    };
    void Show(const RequestChatMessage& message, std::string_view ownProfileId, Help help);
    void MarkAsHelped() const;  // call this when the player has helped

private:
    int CountFullCups(int received) const;

    Ref<PersonRow> person_;
    Ref<Text> text_, date_;
    Ref<Node> cupsPivot_;  // only in requests
    Ref<Node> info_, thanks_;
    Ref<GrayableButton> helpButton_;
    int requested_ = 0, received_ = 0;
    Connection helpPressed_;
};
}  // namespace teams
