// Gives developers rewards without videos. It's off in every build; to use it, change
// IsCheatingEnabled.
#pragma once
#include "foundation/fibers/fiber.h"
#include "liveops/ads/rewarded/IAdsPresenter.h"
#include "liveops/ads/rewarded/IRewardedAdsController.h"
#include "liveops/ads/rewarded/RewardedAdsSequences.h"
#include "ui/views/stack/GenericView.h"

class Text;

struct AdPresenterCheating {
    bool cheatingEnabled = false;

    bool IsCheatingEnabled() const { return false; }
    ShowAdResult GetCheatResult() const { return {true}; }
    Routine ShowFakeAd() const { co_return; }
};

// Counts down seconds instead of showing an ad.
class FakeAdView : public GenericView {
public:
    static constexpr auto path = "RewardedAds/FakeAdView";
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnDestroyed() override { running_.Terminate(); }
    Routine RunFakeAd() { return CountDown(*this); }

private:
    static Routine CountDown(Ref<FakeAdView> view);

    int durationInSeconds_ = 0;
    Ref<Text> counter_;
    Fiber running_;
};

// Use this instead of RewardAdsOverrider to turn off all rewarded videos except those for lives.
struct RewardAdsDisabledOverrider : IRewardedAdsOverrider {
    bool ShouldOverrideContext(const std::string&) const override { return false; }
    bool ShouldIgnoreContext(const std::string&) const override { return true; }
    std::unique_ptr<IRewardedAdsSequence> GetRewardedAdsSequence(
        const std::string&) const override {
        return std::make_unique<RewardedAdsSequence>(std::vector<AdRewards>());
    }
};
