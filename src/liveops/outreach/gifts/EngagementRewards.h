// Presents that players get by following a link, such as harbour-tailor://engagement-reward/summer.
// Their ids are kept until the service has given out or refused the present.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "liveops/outreach/IDeepLinkHandlersRegistry.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

#include <set>

struct IApplicationLifeCycleEvents;
struct IRequestFactory;

// An item with the names that campaigns use.
struct GameItem {
    std::string ItemType, ItemId;
    int Amount = 0;
};

struct EngagementReward {
    bool WasRequestSuccessful = false;
    bool ClaimedAlready = false;  // by any device
    std::string Network, CampaignId;
    std::vector<GameItem> Rewards;
    bool CanClaim = false;
};

struct EngagementRewardConsumeResult {
    bool WasRequestSuccessful = false, Claimed = false;
};

struct IEngagementRewards {
    virtual ~IEngagementRewards() = default;

    virtual std::vector<std::string> GetRewardIdentifiers() const = 0;  // oldest first
    virtual Routine GetReward(std::string identifier,
                              EnumeratorResult<EngagementReward> result) = 0;
    virtual Routine ConsumeReward(std::string identifier,
                                  EnumeratorResult<EngagementRewardConsumeResult> result) = 0;

    // Returns the id of the next present to open, or an empty string. Presents that couldn't be
    // opened wait until the player comes back to the game or follows the link again.
    virtual std::string GetNextIdentifier() const = 0;
    virtual bool WasGranted(const std::string& identifier) const = 0;  // granted on this device
    virtual void MarkAsGranted(const std::string& identifier) = 0;
};

struct PersistedRewardIdentifier {
    std::string RewardIdentifier;
    void Members(MemberList& m) { m("rewardIdentifier", RewardIdentifier); }
};

struct PersistedRewardIdentifiers {
    std::vector<PersistedRewardIdentifier> RewardIdentifiers;
    std::vector<PersistedRewardIdentifier> Granted;

    void Members(MemberList& m) {
        m("rewardIdentifiers", RewardIdentifiers);
        m("granted", Granted);
    }
};

class PersistedRewardIdentifiersCache {
public:
    std::vector<std::string> GetAll() const;
    void Add(const std::string& identifier);  // does nothing if it's in the list
    void Remove(const std::string& identifier);
    bool WasGranted(const std::string& identifier) const;
    void MarkAsGranted(const std::string& identifier);

private:
    // Writes the list to the disk at the end of this frame, because the click on the link isn't
    // stored anywhere else.
    void Save() {
        storage_.Save(state_);
        KorvanePlayerPrefs::WriteAtFrameEnd();
    }

    PlayerPrefsSignedString slot_{"KorvaneModules.EngagementRewards", "RewardIdentifiers"};
    LocalStorageJSONObject<PersistedRewardIdentifiers> storage_{slot_};
    PersistedRewardIdentifiers state_ = storage_.Load();
};

class EngagementRewardsDeepLinkHandler : public IDeepLinkHandler {
public:
    explicit EngagementRewardsDeepLinkHandler(PersistedRewardIdentifiersCache& cache)
        : cache_(cache) {}
    // Must match the links that service/subjects/Gifts.cpp makes. A new domain would also break the
    // links that players already have.
    std::string GetDomain() const override { return "engagement-reward"; }
    void Handle(const DeepLink& deepLink) override;
    Event<const std::string&> DeepLinkReceived;  // raised even if this present is already waiting

private:
    PersistedRewardIdentifiersCache& cache_;
};

// Looks up and claims presents at the service.
class EngagementRewardsCloud {
public:
    explicit EngagementRewardsCloud(IRequestFactory& requests) : requests_(requests) {}
    Routine GetReward(std::string identifier, EnumeratorResult<EngagementReward> result);
    Routine ConsumeReward(std::string identifier,
                          EnumeratorResult<EngagementRewardConsumeResult> result);

private:
    IRequestFactory& requests_;
};

class EngagementRewards : public IEngagementRewards {
public:
    EngagementRewards(PersistedRewardIdentifiersCache& cache, IRequestFactory& requests,
                      EngagementRewardsDeepLinkHandler& links,
                      IApplicationLifeCycleEvents& lifeCycle);

    std::vector<std::string> GetRewardIdentifiers() const override { return cache_.GetAll(); }
    Routine GetReward(std::string identifier, EnumeratorResult<EngagementReward> result) override;
    Routine ConsumeReward(std::string identifier,
                          EnumeratorResult<EngagementRewardConsumeResult> result) override;
    std::string GetNextIdentifier() const override;
    bool WasGranted(const std::string& identifier) const override {
        return cache_.WasGranted(identifier);
    }
    void MarkAsGranted(const std::string& identifier) override { cache_.MarkAsGranted(identifier); }

private:
    PersistedRewardIdentifiersCache& cache_;
    EngagementRewardsCloud cloud_;
    std::set<std::string> failed_;
    const Connection returned_, linkReceived_;
};

class EngagementRewardsSystem {
public:
    EngagementRewardsSystem(IRequestFactory& requests, IDeepLinkHandlersRegistry& links,
                            IApplicationLifeCycleEvents& lifeCycle)
        : engagementRewards(cache_, requests, deepLinkHandler_, lifeCycle) {
        links.Add(deepLinkHandler_);
    }

private:
    PersistedRewardIdentifiersCache cache_;
    EngagementRewardsDeepLinkHandler deepLinkHandler_{cache_};

public:
    EngagementRewards engagementRewards;
};
