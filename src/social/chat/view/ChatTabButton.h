// The chat's flag: how many of the team are there now, and whether somebody has said something.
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
    void ShowOnline() const;

    Ref<Text> active_, inactive_;
    Ref<Node> news_;
    const ChatServices* s_ = nullptr;
    std::string lastReceived_;  // when that was said
    bool isShown_ = false;      // the chat
    Connection fetched_, tabShown_;
};
}  // namespace teams
