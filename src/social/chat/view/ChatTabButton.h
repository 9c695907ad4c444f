// The button of the chat tab. It shows how many members are online, and whether there are new
// messages.
#pragma once
#include "ChatServices.h"
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "social/teams/views/TabSets.h"

class Text;

namespace teams {
class ChatTabButton : public Component, public IInjectChat, public IInjectTabs {
public:
    void Members(MemberList& m) override;
    void Inject(const ChatServices& services) override;
    void Inject(ITabFactoryRegistry& tabs, ITeamTabEvents& events) override;

private:
    void OnSynchronized();
    void ShowOnlineCount() const;

    Ref<Text> activeText_, inactiveText_;
    Ref<Node> newsBadge_;
    const ChatServices* services_ = nullptr;
    std::string lastReceived_;  // time of the latest message
    bool isShown_ = false;      // the chat tab is open
    Connection fetched_, tabShown_;
};
}  // namespace teams
