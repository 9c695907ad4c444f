// The tabs of the team window. Each has an identifier, a button and a content. Other modules can
// register their own:
//
//   tabs.Register({"CHAT", "TeamChat/ChatTabButton", "TeamChat/ChatTabContent"});
//
// The content is a template whose components do the work. It's created when its tab is first shown,
// and destroyed with the set of tabs.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"

#include <map>

namespace teams {
namespace ContentIdentifiers {
inline constexpr const char *ABOUT_IDENTIFIER = "ABOUT", *CHAT_IDENTIFIER = "CHAT",
                            *CREATE_IDENTIFIER = "CREATE", *INBOX_IDENTIFIER = "INBOX",
                            *JOIN_IDENTIFIER = "JOIN", *OVERVIEW_IDENTIFIER = "OVERVIEW";
}

struct TeamTab {
    std::string identifier, button, content;  // button and content are templates
};

class ITabFactoryRegistry {
public:
    virtual ~ITabFactoryRegistry() = default;
    virtual void Register(TeamTab tab) = 0;  // if two tabs share an identifier, the first one wins
    virtual const TeamTab& GetForContentIdentifier(std::string_view identifier) const = 0;
};

class TabFactoryRegistry final : public ITabFactoryRegistry {
public:
    void Register(TeamTab tab) override { tabs_.push_back(std::move(tab)); }
    const TeamTab& GetForContentIdentifier(std::string_view identifier) const override;

private:
    std::vector<TeamTab> tabs_;
};

struct ITeamTabEvents {
    virtual ~ITeamTabEvents() = default;
    Event<const std::string&> TabContentShown;  // also raised if the same tab is shown again
};
struct TeamTabEvents final : ITeamTabEvents {};

struct IInjectTabs {
    virtual ~IInjectTabs() = default;
    virtual void Inject(ITabFactoryRegistry& tabs, ITeamTabEvents& events) = 0;
};

class TabButton : public Component {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void SetActive(bool active) const;
    Event<> Pressed;

private:
    Ref<Node> active_, inactive_;
};

// A set of tabs. Its template lists them, and says which one is shown first.
class TabSetWidget : public Component, public IInjectTabs {
public:
    void Members(MemberList& m) override;
    void Inject(ITabFactoryRegistry& tabs, ITeamTabEvents& events) override;
    void SwitchTab(const std::string& identifier);  // restarts the tab if it's already shown

private:
    struct Tab {
        std::string identifier;
        Ref<TabButton> button;
        Ref<Node> content;
        Connection pressed;
    };
    void AddTab(const std::string& identifier);

    std::vector<std::string> identifiers_;
    std::string default_;
    Ref<Node> contentParent_, buttons_;
    ITabFactoryRegistry* registry_ = nullptr;  // null until Inject is called
    ITeamTabEvents* events_ = nullptr;
    std::vector<Tab> tabs_;
};
}  // namespace teams
