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
    s_ = &services;
    rows_ = std::make_shared<RowList<InboxEntry>>(
        *list_, TemplateOf, [this](Node& node, const InboxEntry& item, int) {
            InboxRow& row = *node.Find<InboxRow>();
            row.Show(item, s_->claimer.CanReceiveLives());
            row.answered = [this, item, &row](bool accepts) { OnAnswered(item, accepts, row); };
        });
    pressed_ = rows_->EntryPressed.Connect([this](const InboxEntry& item, const ListEntry&) {
        if (item.Type == InboxItemTypes::INVITE && about_.IsTerminated())
            about_.Start(s_->screens.ShowAboutTeamView(item.TeamData.Id));
    });
    if (Running()) OnEnabled();
}

// ---------------------------------------------------------------- while the tab is shown
void InboxTab::OnEnabled() {
    if (!s_) return;
    if (rows_->IsEmpty()) list_->ShowLoadingGraphics();
    refresh_.Start(RefreshPeriodically());
    s_->viewInboxState.SetIsBeingViewed(true);
    s_->inbox.SetItemsRead();
}

void InboxTab::OnDisabled() {
    refresh_.Terminate();
    if (s_) s_->viewInboxState.SetIsBeingViewed(false);
}

Routine InboxTab::RefreshPeriodically() {
    constexpr float pause = 5;  // seconds
    while (true) {
        co_yield Refresh();
        co_yield FiberHelper::WaitForRealtime(pause);
    }
}

void InboxTab::LookAgain() {
    if (Running()) refresh_.Start(RefreshPeriodically());
}

// The rows don't change while an answer is being sent or a finger is on them.
Routine InboxTab::Refresh() {
    s_->inbox.StartSynchronizing();
    co_yield s_->inbox.WaitForSynchronization();
    while (!answers_.IsDone()) co_yield NextStep;
    co_yield TeamListWidget::WaitForRelease();
    rows_->Apply(s_->inbox.GetItems());
    list_->HideLoadingGraphics(rows_->IsEmpty() ? WhyEmpty() : "");
    s_->inbox.SetItemsRead();
}

std::string InboxTab::WhyEmpty() const {
    if (!s_->account.IsTeamOwner())
        return L::Get(
            "Here you will be able to see and claim extra Lives shared by your team "
            "members. Invitations to join teams will also show up here.");
    return Format(L::Get("Here you will be able to see and claim extra Lives shared by your team "
                         "members. Other players' request to join {0} and invitations to join "
                         "teams will also show up here."),
                  NameToShow(s_->account.MyTeam().Name()));
}

// ---------------------------------------------------------------- answers
void InboxTab::OnAnswered(const InboxEntry& item, bool accepts, InboxRow& row) {
    if (std::exchange(row.isAnswering, true)) return;
    answers_.Run(item.Type == InboxItemTypes::LIVES ? Claim(item, row) : Answer(item, accepts, row),
                 StepOnce::Yes);
}

Routine InboxTab::Answer(InboxEntry item, bool accepts, Ref<InboxRow> row) {
    const EnumeratorResult<bool> wasDone;
    ITeamOperations& operations = s_->operations;
    if (item.Type == InboxItemTypes::INVITE)
        co_yield accepts ? operations.AcceptInvite(item.Id, item.TeamData, wasDone)
                         : operations.RejectInvite(item.Id, wasDone);
    else
        co_yield accepts ? operations.AcceptJoinRequest(item.Id, item.Sender.Id, wasDone)
                         : operations.RejectJoinRequest(item.Id, wasDone);
    if (row) row->isAnswering = false;
    if (row && wasDone) {
        row->ShowResponse(accepts ? L::Get("You accepted the request")
                                  : L::Get("You rejected the request"));
        co_yield FiberHelper::WaitForRealtime(1.5f);  // the next refresh removes the row
    }
    LookAgain();  // a refused item may no longer exist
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
    const int taken = int(s_->claimer.GetLivesToFillUp(lives.LifeIds).size());
    const auto package = std::make_shared<PresentsRewardPackage>();
    package->gameItemsPackage.items = {{GameItemId("Inventory", InventoryItem::Life), taken}};
    const std::shared_ptr flight = s_->rewardWidgets.CreateRewardWidgetController(
        s_->visualRewards.CreateVisualReward(package));
    s_->claimer.Claim(lives.LifeIds);
    row->HideButtons();
    if (taken > 0) {
        flight->Initialize(row->FlightStart(), CountersOnScreen());
        flight->HidePackage();
        co_yield flight->RunClaimFlow();
    }
    if (row) row->EndFlight();
    if (row) row->isAnswering = false;
    LookAgain();
}

// ---------------------------------------------------------------- the rest of the window
void InboxTabButton::Members(MemberList& m) { m("news", news_); }

void InboxTabButton::Inject(const InboxServices& services) {
    const auto show = [this, &inbox = services.inbox] { news_->SetActive(inbox.HasUnreadItems()); };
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
