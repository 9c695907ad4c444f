// Tutorials for the chat: the first time that somebody asks for a kind of help, a hint next to the
// request says what to do. Modules register their tutorials. While a tutorial is shown, a
// ViewChatState::Hold keeps the list from changing.
#pragma once
#include "foundation/fibers/fiber.h"
#include "persistence/store/ILocalStorage.h"
#include "social/chat/Chat.h"
#include "social/teams/lists/RowList.h"

namespace teams {
class ViewChatState;

struct ChatTutorial {
    ILocalStorageString& seen;  // not empty once the tutorial has been shown
    std::function<bool(const Message& message)> appliesTo;
    // Shows the tutorial next to a row until the player has understood it. It also ends if the
    // player helps.
    std::function<Routine(ListEntry& row)> show;
};

struct IChatTutorialQueue {
    virtual ~IChatTutorialQueue() = default;
    virtual void Register(ChatTutorial tutorial) = 0;
    virtual void ShowTutorials(TeamListWidget& list, RowList<Message>& rows) = 0;
};

class ChatTutorialQueue final : public IChatTutorialQueue {
public:
    explicit ChatTutorialQueue(const ViewChatState& viewChatState)
        : viewChatState_(viewChatState) {}
    void Register(ChatTutorial tutorial) override { tutorials_.push_back(std::move(tutorial)); }
    void ShowTutorials(TeamListWidget& list, RowList<Message>& rows) override;

private:
    Routine ShowAll(Ref<TeamListWidget> list, std::vector<std::pair<std::size_t, Ref<ListEntry>>>);

    const ViewChatState& viewChatState_;
    std::vector<ChatTutorial> tutorials_;
    Fiber tutorialFiber_;
};
}  // namespace teams
