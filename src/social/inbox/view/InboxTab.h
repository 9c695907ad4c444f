// The content of the inbox tab, and the button that opens it.
#pragma once
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_runner.h"
#include "social/inbox/TeamInbox.h"
#include "social/teams/lists/RowList.h"
#include "social/teams/views/TabSets.h"

struct IRewardWidgetControllerFactory;
struct IVisualRewardFactory;

namespace teams {
class InboxRow;
class LivesClaimer;
class TeamScreens;
class ViewInboxState;
struct ITeamOperations;

struct InboxServices {
    ITeamInbox& inbox;
    ViewInboxState& viewInboxState;
    LivesClaimer& claimer;
    ITeamOperations& operations;
    const ITeamUserAccount& account;
    const TeamScreens& screens;
    IVisualRewardFactory& visualRewards;
    IRewardWidgetControllerFactory& rewardWidgets;
};

struct IInjectInbox {
    virtual ~IInjectInbox() = default;
    virtual void Inject(const InboxServices& services) = 0;
};

class InboxTab : public Component, public IInjectInbox {
public:
    void Members(MemberList& m) override;
    void Inject(const InboxServices& services) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Routine RefreshPeriodically();
    Routine Refresh();
    void RestartRefresh();
    std::string GetEmptyText() const;
    void OnAnswered(const InboxEntry& item, bool accepts, InboxRow& row);
    Routine Answer(InboxEntry item, bool accepts, Ref<InboxRow> row);
    Routine Claim(InboxEntry lives, Ref<InboxRow> row);

    Ref<TeamListWidget> list_;
    const InboxServices* services_ = nullptr;
    std::shared_ptr<RowList<InboxEntry>> rows_;
    Connection pressed_;
    Fiber refreshFiber_, aboutFiber_;
    FiberRunner answers_;
};

class InboxTabButton : public Component, public IInjectInbox {
public:
    void Members(MemberList& m) override;
    void Inject(const InboxServices& services) override;

private:
    Ref<Node> newsBadge_;
    Connection changed_;
};

// The counter of lives, which the window only shows while the inbox is open.
class LivesIcon : public Component, public IInjectTabs {
public:
    void Members(MemberList& m) override;
    void Inject(ITabFactoryRegistry& tabs, ITeamTabEvents& events) override;

private:
    Ref<Node> icon_;
    Connection tabShown_;
};
}  // namespace teams
