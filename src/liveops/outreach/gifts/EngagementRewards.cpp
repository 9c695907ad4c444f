#include "EngagementRewards.h"

#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/OutreachRecords.h"
#include "foundation/collections/contains.h"
#include "liveops/outreach/DeepLink.h"

// ---------------------------------------------------------------- waiting presents
namespace {
constexpr auto identifierOf = &PersistedRewardIdentifier::RewardIdentifier;
constexpr std::size_t maxWaiting = 10;
}  // namespace

std::vector<std::string> PersistedRewardIdentifiersCache::GetAll() const {
    std::vector<std::string> identifiers;
    for (const auto& one : state_.RewardIdentifiers) identifiers.push_back(one.RewardIdentifier);
    return identifiers;
}

void PersistedRewardIdentifiersCache::Add(const std::string& identifier) {
    if (Contains(state_.RewardIdentifiers, identifier, identifierOf)) return;
    state_.RewardIdentifiers.push_back({identifier});
    Save();
}

void PersistedRewardIdentifiersCache::Remove(const std::string& identifier) {
    const auto isIt = [&](const auto& one) { return one.RewardIdentifier == identifier; };
    if (std::erase_if(state_.RewardIdentifiers, isIt)) Save();
}

bool PersistedRewardIdentifiersCache::WasGranted(const std::string& identifier) const {
    return Contains(state_.Granted, identifier, identifierOf);
}

void PersistedRewardIdentifiersCache::MarkAsGranted(const std::string& identifier) {
    state_.Granted.push_back({identifier});
    Save();
}

// Anybody can make a link. So this ignores ids that the service can't have given out, and limits
// the number of waiting presents. If there's no room, the player can click the link again later.
void EngagementRewardsDeepLinkHandler::Handle(const DeepLink& deepLink) {
    if (deepLink.GetPath().empty()) return;
    const std::string identifier = deepLink.GetPath().back();
    const std::vector<std::string> waiting = cache_.GetAll();
    if (!IsPresentId(identifier) ||
        (waiting.size() >= maxWaiting && !Contains(waiting, identifier)))
        return;
    cache_.Add(identifier);
    DeepLinkReceived.Raise(identifier);
}

// ---------------------------------------------------------------- the service
Routine EngagementRewardsCloud::GetReward(std::string identifier,
                                          EnumeratorResult<EngagementReward> result) {
    result.value = {};
    auto request = requests_.Create(Endpoints::EngagementRewardGet, {identifier});
    co_yield request.Execute();
    if (!request.GetResponse().WasSuccessful()) co_return;
    const EngagementRewardDTO reward = request.GetResult().Reward.value_or(EngagementRewardDTO());
    const bool canClaim = reward.CanClaim.value_or(false);
    if (canClaim && !reward.Prizes) co_return;  // if it were claimed now, its prizes would be lost
    result.value = {.WasRequestSuccessful = true,
                    .ClaimedAlready = !reward.ClaimedByDeviceId.empty(),
                    .Network = reward.Network,
                    .CampaignId = reward.CampaignId,
                    .CanClaim = canClaim};
    for (const EngagementRewardPrizeDTO& prize :
         reward.Prizes.value_or(std::vector<EngagementRewardPrizeDTO>()))
        result.value.Rewards.push_back({prize.Name, prize.GameEnum, prize.Amount});
}

Routine EngagementRewardsCloud::ConsumeReward(
    std::string identifier, EnumeratorResult<EngagementRewardConsumeResult> result) {
    result.value = {};
    auto request = requests_.Create(Endpoints::EngagementRewardClaim, {{identifier}});
    co_yield request.Execute();
    if (request.GetResponse().WasSuccessful())
        result.value = {.WasRequestSuccessful = true, .Claimed = request.GetResult().Claimed};
}

// ---------------------------------------------------------------- both together
EngagementRewards::EngagementRewards(PersistedRewardIdentifiersCache& cache,
                                     IRequestFactory& requests,
                                     EngagementRewardsDeepLinkHandler& links,
                                     IApplicationLifeCycleEvents& lifeCycle)
    : cache_(cache),
      cloud_(requests),
      returned_(lifeCycle.ApplicationWillEnterForeground.Connect([this] { failed_.clear(); })),
      linkReceived_(links.DeepLinkReceived.Connect(
          [this](const std::string& identifier) { failed_.erase(identifier); })) {}

std::string EngagementRewards::GetNextIdentifier() const {
    for (std::string& identifier : cache_.GetAll())
        if (!failed_.contains(identifier)) return std::move(identifier);
    return {};
}

// The id is only removed when the service has answered. Until then, the player may still get the
// present.
Routine EngagementRewards::GetReward(std::string identifier,
                                     EnumeratorResult<EngagementReward> result) {
    co_yield cloud_.GetReward(identifier, result);
    if (!result.value.WasRequestSuccessful)
        failed_.insert(identifier);
    else if (!result.value.CanClaim || WasGranted(identifier))
        cache_.Remove(identifier);
}

Routine EngagementRewards::ConsumeReward(std::string identifier,
                                         EnumeratorResult<EngagementRewardConsumeResult> result) {
    co_yield cloud_.ConsumeReward(identifier, result);
    if (result.value.WasRequestSuccessful)
        cache_.Remove(identifier);
    else
        failed_.insert(identifier);
}
