#include "InboxTab.h"

#include "InboxRow.h"
#include "cloud/profiles/NameToShow.h"
#include "economy/items/InventoryItem.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "rewards/core/IRewardWidgetController.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "rewards/effects/IRewardTransactionTarget.h"
#include "social/inbox/LivesClaimer.h"
#include "social/inbox/PeriodicInboxStateSynchronizer.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/operations/ITeamOperations.h"
#include "social/teams/views/TeamScreens.h"
#include "ui/languages/L.h"

namespace teams {
void InboxTab::Members(MemberList& m) { m("list", list_); }

static std::string TemplateOf(const InboxEntry& item) {
    switch (item.Type) {
        case InboxItemTypes::LIVES: return "TeamInbox/LivesInboxEntry";
        case InboxItemTypes::INVITE: return "TeamInbox/InviteInboxEntry";
        case InboxItemTypes::JOIN_REQUEST: return "TeamInbox/JoinRequestInboxEntry";
        default: return "";
    }
}

void InboxTab::Inject(const InboxServices& services) {
    services_ = &services;
    rows_ = std::make_shared<RowList<InboxEntry>>(
        *list_, TemplateOf, [this](Node& node, const InboxEntry& item, int) {
            InboxRow& row = *node.Find<InboxRow>();
            row.Show(item, services_->claimer.CanReceiveLives());
            row.onAnswer = [this, item, &row](bool accepts) { OnAnswered(item, accepts, row); };
        });
    pressed_ = rows_->EntryPressed.Connect([this](const InboxEntry& item, const ListEntry&) {
        if (item.Type == InboxItemTypes::INVITE && aboutFiber_.IsTerminated())
            aboutFiber_.Start(services_->screens.ShowAboutTeamView(item.TeamData.Id));
    });
    if (Running()) OnEnabled();
}

// ---------------------------------------------------------------- while the tab is shown
void InboxTab::OnEnabled() {
    if (!services_) return;
    if (rows_->IsEmpty()) list_->ShowLoadingGraphics();
    refreshFiber_.Start(RefreshPeriodically());
    services_->viewInboxState.SetIsBeingViewed(true);
    services_->inbox.SetItemsRead();
}

void InboxTab::OnDisabled() {
    refreshFiber_.Terminate();
    if (services_) services_->viewInboxState.SetIsBeingViewed(false);
}

Routine InboxTab::RefreshPeriodically() {
    constexpr float pause = 5;  // seconds
    while (true) {
        co_yield Refresh();
        co_yield FiberHelper::WaitForRealtime(pause);
    }
}

void InboxTab::RestartRefresh() {
    if (Running()) refreshFiber_.Start(RefreshPeriodically());
}

// The rows don't change while an answer is being sent or a finger is down.
Routine InboxTab::Refresh() {
    services_->inbox.StartSynchronizing();
    co_yield services_->inbox.WaitForSynchronization();
    while (!answers_.IsDone()) co_yield NextStep;
    co_yield TeamListWidget::WaitForRelease();
    rows_->Apply(services_->inbox.GetItems());
    list_->HideLoadingGraphics(rows_->IsEmpty() ? GetEmptyText() : "");
    services_->inbox.SetItemsRead();
}

std::string InboxTab::GetEmptyText() const {
    if (!services_->account.IsTeamOwner())
        return L::Get(
            "Here you will be able to see and claim extra Lives shared by your team "
            "members. Invitations to join teams will also show up here.");
    return Format(L::Get("Here you will be able to see and claim extra Lives shared by your team "
                         "members. Other players' request to join {0} and invitations to join "
                         "teams will also show up here."),
                  NameToShow(services_->account.MyTeam().Name()));
}

// ---------------------------------------------------------------- answers
void InboxTab::OnAnswered(const InboxEntry& item, bool accepts, InboxRow& row) {
    if (std::exchange(row.isAnswering, true)) return;
    answers_.Run(item.Type == InboxItemTypes::LIVES ? Claim(item, row) : Answer(item, accepts, row),
                 StepOnce::Yes);
}

Routine InboxTab::Answer(InboxEntry item, bool accepts, Ref<InboxRow> row) {
    const EnumeratorResult<bool> wasDone;
    ITeamOperations& operations = services_->operations;
    if (item.Type == InboxItemTypes::INVITE)
        co_yield accepts ? operations.AcceptInvite(item.Id, item.TeamData, wasDone)
                         : operations.RejectInvite(item.Id, wasDone);
    else
        co_yield accepts ? operations.AcceptJoinRequest(item.Id, item.Sender.Id, wasDone)
                         : operations.RejectJoinRequest(item.Id, wasDone);
    if (row) row->isAnswering = false;
    if (wasDone) services_->inbox.Remove(item);
    if (row && wasDone) {
        row->ShowResponse(accepts ? L::Get("You accepted the request")
                                  : L::Get("You rejected the request"));
        co_yield FiberHelper::WaitForRealtime(1.5f);  // the next refresh removes the row
    }
    RestartRefresh();  // if the answer has failed, the item may no longer exist
}

// Returns the counters in reverse order, so that the window's own comes before the one of the
// screen behind it.
static std::vector<Ref<IRewardTransactionTarget>> CountersOnScreen() {
    std::vector<Ref<IRewardTransactionTarget>> counters;
    for (auto* const one : NodeTree::Current().Root().FindAllBelow<IRewardTransactionTarget>())
        counters.emplace(counters.begin(), one);
    return counters;
}

// Creates the reward widget before the lives are claimed, and lets them fly afterwards.
Routine InboxTab::Claim(InboxEntry lives, Ref<InboxRow> row) {
    const int taken = int(services_->claimer.GetLivesToFillUp(lives.LifeIds).size());
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage.items = {{GameItemId("Inventory", InventoryItem::Life), taken}};
    const std::shared_ptr flight = services_->rewardWidgets.CreateRewardWidgetController(
        services_->visualRewards.CreateVisualReward(package));
    services_->claimer.Claim(lives.LifeIds);
    row->HideButtons();
    if (taken > 0) {
        flight->Initialize(row->FlightStart(), CountersOnScreen());
        flight->HidePackage();
        co_yield flight->RunClaimFlow();
    }
    if (row) row->RemoveFlyingIcons();
    if (row) row->isAnswering = false;
    RestartRefresh();
}

// ---------------------------------------------------------------- the rest of the window
void InboxTabButton::Members(MemberList& m) { m("news", newsBadge_); }

void InboxTabButton::Inject(const InboxServices& services) {
    const auto show = [this, &inbox = services.inbox] {
        newsBadge_->SetActive(inbox.HasUnreadItems());
    };
    changed_ = services.inbox.StateChanged.Connect(show);
    show();
}

void LivesIcon::Members(MemberList& m) { m("icon", icon_); }

void LivesIcon::Inject(ITabFactoryRegistry&, ITeamTabEvents& events) {
    tabShown_ = events.TabContentShown.Connect([this](const std::string& identifier) {
        icon_->SetActive(identifier == ContentIdentifiers::INBOX_IDENTIFIER);
    });
}
}  // namespace teams
