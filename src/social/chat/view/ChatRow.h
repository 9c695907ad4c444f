// A line of the chat: who says what and when, or who asks for how much of something.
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
        bool IsPossible = false, IsThanked = false;  // with coins
    };
    void Show(const RequestChatMessage& message, std::string_view ownProfileId, Help help);
    void ShowHelped() const;  // one more has helped: the player

private:
    int FullCups(int received) const;

    Ref<PersonRow> person_;
    Ref<Text> text_, date_;
    Ref<Node> cups_;  // of a request
    Ref<Node> info_, thanks_;
    Ref<GrayableButton> help_;
    int requested_ = 0, received_ = 0;
    Connection helpPressed_;
};
}  // namespace teams
