#include "ClaimFlow.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

namespace {
constexpr LogCategory engagementRewards{"EngagementRewards"};

struct EngagementRewardsRequestedEvent : BasicEvent {
    RequiredParam<std::string> Rewards, Source, Id, CampaignId, State;
    EventInfo Info() const override { return {.name = "engagementRewardsRequested"}; }
    void Members(MemberList& m) override {
        m("Rewards", Rewards, "As in 5xCoin,1xLife");
        m("Source", Source, "Where the link was shared");
        m("Id", Id);
        m("CampaignId", CampaignId);
        m("State", State, "Success, AlreadyClaimed, CampaignAlreadyClaimed or Error");
        BasicEvent::Members(m);
    }
};

std::string ListOf(const std::vector<GameItem>& rewards) {
    std::string list;
    for (const GameItem& item : rewards)
        list += Format("{0}{1}x{2}", list.empty() ? "" : ",", item.Amount, item.ItemId);
    return list;
}
}  // namespace

void AddEngagementRewardsEvents(EventClasses& events) {
    events.Add<EngagementRewardsRequestedEvent>();
}

std::optional<GameItemAmount> ClaimFlow::ConvertToGameItemAmount(const GameItem& item) {
    GameItemId id{item.ItemType, item.ItemId};
    if (item.ItemId.contains('.')) {
        const auto parts = Split(item.ItemId, '.');
        if (parts.size() != 2) return {};
        id = {std::string(parts[0]), std::string(parts[1])};
    }
    if (id.domain.empty()) id.domain = "Inventory";
    return GameItemAmount{std::move(id), item.Amount};
}

void ClaimFlow::LogOutcome(const std::string& identifier, const EngagementReward& reward,
                           const char* state) const {
    const bool isError = std::string_view(state) == "Error";
    EngagementRewardsRequestedEvent event;
    event.Rewards = isError ? "" : ListOf(reward.Rewards);
    event.Source = isError ? "Error" : reward.Network;
    event.Id = identifier;
    event.CampaignId = isError ? "Error" : reward.CampaignId;
    event.State = state;
    services_.analytics.LogEvent(event);
}

Routine ClaimFlow::ShowView(std::string name) const {
    const Ref<EngagementRewardView> view =
        CreateView<EngagementRewardView>("EngagementRewards/" + name);
    return ShowUntil(services_.viewPresentation, view, [view] { return view->IsReadyToClose(); });
}

Routine ClaimFlow::Run(std::string identifier) const {
    co_yield ShowView("EngagementRewardsClaimView");
    const EnumeratorResult<EngagementReward> reward;
    co_yield services_.engagementRewards.GetReward(identifier, reward);
    co_yield OnExit([&spinner = services_.spinner] { spinner.CloseView(); });
    services_.spinner.ShowView(L::Get("Claiming Reward"));
    if (!reward.value.WasRequestSuccessful) {
        LogOutcome(identifier, reward, "Error");
        services_.spinner.CloseView();
        co_yield ShowView("EngagementRewardsFailedView");
    } else if (reward.value.CanClaim && !services_.engagementRewards.WasGranted(identifier)) {
        co_yield Claim(identifier, reward);
    } else {
        LogOutcome(identifier, reward,
                   reward.value.ClaimedAlready ? "AlreadyClaimed" : "CampaignAlreadyClaimed");
        services_.spinner.CloseView();
        co_yield ShowView("EngagementRewardsAlreadyClaimedView");
    }
}

Routine ClaimFlow::Claim(std::string identifier, EngagementReward reward) const {
    const EnumeratorResult<EngagementRewardConsumeResult> claim;
    co_yield services_.engagementRewards.ConsumeReward(identifier, claim);
    if (claim.value.WasRequestSuccessful && claim.value.Claimed) {
        co_yield GrantAndShow(std::move(identifier), std::move(reward));
        co_return;
    }
    LogOutcome(identifier, reward, "Error");
    services_.spinner.CloseView();
    co_yield ShowView("EngagementRewardsFailedView");
}

// Skips prizes that can't be read, so that the player still gets the others.
Routine ClaimFlow::GrantAndShow(std::string identifier, EngagementReward reward) const {
    GameItemsPackage present;
    for (const GameItem& prize : reward.Rewards) {
        if (auto item = ConvertToGameItemAmount(prize))
            present.items.push_back(std::move(*item));
        else
            Log::Warning(engagementRewards,
                         "The prize \"{0}\" of the present {1} was skipped: it must be \"Item\" or "
                         "\"Type.Item\"",
                         prize.ItemId, identifier);
    }
    const PaidPresents::Paid paid = services_.presents.Pay(
        {std::move(present), "EngagementReward", "link " + identifier},
        [&] { services_.engagementRewards.MarkAsGranted(identifier); },
        PaidPresents::Wrapping::Always);
    services_.spinner.CloseView();
    LogOutcome(identifier, reward, "Success");
    if (!paid) return ShowView("EngagementRewardsAlreadyClaimedView");
    return services_.presents.Unpack(
        paid, {L::Get("Thank you for supporting Lumora!"), L::Get("Enjoy this reward!")});
}

// ---------------------------------------------------------------- the pop-up
static Routine OpenPresent(ClaimFlowServices services, std::string identifier) {
    const ClaimFlow flow(services);
    co_yield flow.Run(std::move(identifier));
}

Routine EngagementRewardsPlacement::Run(IPlacementViewMediator&) {
    std::string next = services_.engagementRewards.GetNextIdentifier();
    if (next.empty() || !services_.presents.CanPay()) return {};
    return OpenPresent(services_, std::move(next));
}

EngagementRewardsClientSystem::EngagementRewardsClientSystem(
    IEngagementRewards& engagementRewards, const PaidPresents& presents,
    IViewPresentation& viewPresentation, ISharedViewControllersFactory& sharedViews,
    IAnalytics& analytics, IPlacementRunnableRegistry& placements)
    : spinner_(sharedViews.CreateSpinnerViewController()),
      placement_({engagementRewards, presents, viewPresentation, *spinner_, analytics}) {
    placements.Register(placement_);
}
