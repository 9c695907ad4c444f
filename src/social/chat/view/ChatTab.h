// The content of the chat tab. New messages wait while the player has scrolled up, follows a
// tutorial, asks for help, sends help or is about to report a message. After the player has sent
// something, the list is refreshed in any case.
#pragma once
#include "ChatServices.h"
#include "foundation/fibers/fiber.h"
#include "social/chat/Chat.h"
#include "social/teams/lists/RowList.h"

namespace teams {
class ChatTab : public Component, public IInjectChat {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void Inject(const ChatServices& services) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    std::string TemplateOf(const Message& message) const;
    bool IsMine(const Message& message) const;

    Routine Begin();
    void OnSynchronized();
    bool CanRefresh() const;
    Routine RefreshWhenAllowed();
    void Refresh();

    void OnPressed(const Message& message, const ListEntry& row);
    void HidePopup() const { popup_->SetActive(false); }
    Routine Report(Message message);
    Routine SendHelp(Message request, Ref<ListEntry> row);

    Ref<TeamListWidget> list_;
    Ref<Node> spinner_, popup_;  // the popup says "Report", next to the pressed message
    const ChatServices* services_ = nullptr;
    std::shared_ptr<RowList<Message>> rows_;
    std::vector<Connection> connections_, connectionsWhileShown_;
    std::optional<Message> pressedMessage_;
    // The next refresh doesn't wait, so that the player sees the message.
    bool hasJustSent_ = false;
    Fiber beginFiber_, refreshFiber_, reportFiber_, helpFiber_;
};
}  // namespace teams
