// Badges with the number of unread support messages, for buttons that lead to them. Each of them
// needs a LifecycleBroadcaster on its node.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"

class Text;
class UILabel;

namespace support {
struct IConversations;
struct IUnreadMessages;

struct IUnreadBadge {
    virtual ~IUnreadBadge() = default;
    virtual void Show(int count) = 0;  // 0 hides the badge
};

// A badge on a canvas.
class UnreadMessagesWidget : public Component, public IUnreadBadge {
public:
    void Members(MemberList& m) override;
    void Show(int count) override;

private:
    Ref<Node> pivot_;
    Ref<Text> label_;
};

// A badge for views that are built from UIElements.
class MessagesBadgeBehaviour : public Component, public IUnreadBadge {
public:
    void Members(MemberList& m) override;
    void Show(int count) override;

private:
    Ref<Node> badge_;
    Ref<UILabel> label_;
};

class UnreadBadges final : ComponentLifecycleHandler<IUnreadBadge> {
public:
    UnreadBadges(IConversations& conversations, IUnreadMessages& unreadMessages);
    int Shown() const { return shownCount_; }

private:
    void InitializeComponent(IUnreadBadge& badge) override;
    void TeardownComponent(IUnreadBadge& badge) override { std::erase(badges_, &badge); }
    void UpdateAllBadges(int count);

    const IUnreadMessages& unreadMessages_;
    std::vector<IUnreadBadge*> badges_;
    int shownCount_ = 0;
    const Connection newMessages_, loaded_;
};
}  // namespace support
