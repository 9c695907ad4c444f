// The tabs of the team's window. Each is known by an identifier, which says what its button and its
// content look like; other modules register theirs:
//
//   tabs.Register({"CHAT", "TeamMainAssets/TabButtons/ChatTabButton", "…/ChatTabContent"});
//
// The content is a template whose components do the work. It's made when its tab is first shown,
// and goes with the set.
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
    std::string identifier, button, content;  // the last two are templates
};

class ITabFactoryRegistry {
public:
    virtual ~ITabFactoryRegistry() = default;
    virtual void Register(TeamTab tab) = 0;  // the first one of a name counts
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
    Event<const std::string&> TabContentShown;  // also the same one again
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

// One set of tabs. The template says which, and which of them comes first.
class TabSetWidget : public Component, public IInjectTabs {
public:
    void Members(MemberList& m) override;
    void Inject(ITabFactoryRegistry& tabs, ITeamTabEvents& events) override;
    void SwitchTab(const std::string& identifier);  // the one that is shown begins anew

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
    ITabFactoryRegistry* registry_ = nullptr;  // since it was created
    ITeamTabEvents* events_ = nullptr;
    std::vector<Tab> tabs_;
};
}  // namespace teams
