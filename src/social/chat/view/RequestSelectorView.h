// The view for choosing what to ask the team for. The first kind is selected when it opens.
#pragma once
#include "foundation/events/event.h"
#include "social/chat/HelpKinds.h"
#include "ui/views/stack/GenericView.h"

class GrayableButton;

namespace teams {
// The button for one kind of help. The selected one has a frame.
class RequestSelectButton : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Select(bool selected) const { frame_->SetActive(selected); }
    Event<> Clicked;

private:
    Ref<Node> frame_;
};

class RequestSelectorView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void SetupButtons(const std::vector<HelpKind>& kinds);

    Event<ChatMessageType> Chosen;  // Undefined if the view was closed

private:
    void Select(ChatMessageType type);

    Ref<Node> layout_;
    Ref<GrayableButton> requestButton_;
    std::vector<std::pair<ChatMessageType, Ref<RequestSelectButton>>> buttons_;
    std::vector<Connection> connections_;
    ChatMessageType selected_ = ChatMessageType::Undefined;
};
}  // namespace teams
