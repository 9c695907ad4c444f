/*
 * Checks rewarded ads in two stages. The service decides whether a place may offer ads, from its
 * configuration, the player's progress, the presentations in the current attempt and a cooldown;
 * the controller then shows videos through a presenter and pays the rewards of one term after
 * another. Both stages share RewardedAdsEvents: a presentation raised there is counted by the
 * persistence, which the service consults. OfferedAds supplies the first stage, and ControlledAds
 * adds videos and fibers for the second.
 */
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/random/random.h"
#include "foundation/time/clock.h"
#include "foundation/time/fake_calendar.h"
#include "level/next/ProgressionInMemory.h"
#include "liveops/ads/rewarded/AvailableRewardedAdsService.h"
#include "liveops/ads/rewarded/IAdsPresenter.h"
#include "liveops/ads/rewarded/RewardedAdsConfig.h"
#include "liveops/ads/rewarded/RewardedAdsController.h"
#include "liveops/ads/rewarded/RewardedAdsPersistence.h"
#include "persistence/store/opened_store.h"

#include <gtest/gtest.h>

namespace {
RewardsPerAdData Pays(std::initializer_list<const char*> items) {
    RewardsPerAdData term;
    // Each item is given once, with a weight of 1.
    for (const char* const item : items) term.rewards.push_back({{{"Inventory", item}, 1}, 1});
    return term;
}

// A place "Here", and a player who has won twelve levels and lost the next one twice.
struct OfferedAds : testing::Test,
                    IRewardedAdsSessionReader,
                    ILevelAttemptsCounterForAds,
                    IConfigGetter<RewardedAdsConfig> {
    OfferedAds() {
        config.contextSequences = {{.context = "Here",
                                    .enabled = true,
                                    .rewardedAdsSequences = {{0, true, {Pays({"Coin"})}}}}};
        progress.SetProgress(12);
    }
    const std::string& LevelAttemptSessionId() const override { return session; }
    int GetAttemptsOnCurrentLevel() const override { return 2; }
    // Hands out a copy of the current configuration, so a change made by a test holds from the
    // next Offer on.
    std::shared_ptr<const RewardedAdsConfig> Get() const override {
        return std::make_shared<RewardedAdsConfig>(config);
    }

    // Returns the first item of each term.
    std::string Offer(const char* context = "Here") {
        const auto sequence = service.GetAvailableRewardedAdsSequence(context);
        if (!sequence) return "none";
        std::string all;
        // front() needs at least one reward in each term. This holds because terms without rewards
        // are left out of the offered sequence.
        for (const AdRewards& term : sequence->GetRewardsForAllTerms())
            all += term.Rewards().front().id.item + " ";
        return all;
    }

    OpenedStore store;
    RewardedAdsConfig config;
    RewardedAdsContextSequencesData& Place() { return config.contextSequences.front(); }
    std::string session = "first";
    ProgressionInMemory progress;
    RewardedAdsEvents events{*this};
    RewardedAdsPersistence persistence{events};
    AvailableRewardedAdsService service{*this, progress, persistence, *this, *this};
};

// Videos that end at once.
struct QuickVideos : IAdsPresenter {
    void PrepareAds() override { ++prepared; }
    bool IsPreparingAdsForContext(const std::string&) const override { return isPreparing; }
    bool CanShowAd(const std::string&) const override { return isThere; }
    Routine ShowAd(std::string, EnumeratorResult<ShowAdResult> result) override {
        result.value = {isWatched};
        // With staysThere unset, a video is used up by being shown, whether it was watched or not.
        isThere = staysThere;
        co_return;
    }
    int prepared = 0;
    bool isPreparing = false, isThere = true, staysThere = true, isWatched = true;
};

struct ControlledAds : OfferedAds {
    ControlledAds() {
        FiberCtrl::Begin();
        frameClock.step = 0.5f;
    }
    // Drops fibers that are still running before the members are destroyed, since they may be
    // using videos.
    ~ControlledAds() override { FiberCtrl::AbandonAll(); }

    std::unique_ptr<RewardedAdsController> Make(std::vector<AdRewards> terms) {
        return std::make_unique<RewardedAdsController>(
            "Here", videos, events, std::make_unique<RewardedAdsSequence>(std::move(terms)));
    }
    static std::string Show(RewardedAdsController& ads) {
        const EnumeratorResult<ShowRewardedAdResult> result;
        Fiber(ads.ShowRewardedAd(result), FiberBucket::Manual).StepUntilTerminated();
        std::string all = result.value.completed ? "paid" : "not paid";
        for (const GameItemAmount& reward : result.value.rewards) all += " " + reward.id.item;
        return all + (result.value.hasMoreAdsToShow ? " more" : "");
    }
    static AdRewards Term(std::initializer_list<const char*> items, bool isRandom = false) {
        return {Pays(items).rewards, isRandom};
    }
    QuickVideos videos;
};
}  // namespace

TEST_F(OfferedAds, DependOnAllThatIsConfigured) {
    EXPECT_EQ(Offer(), "Coin ");
    EXPECT_EQ(Offer("here"), "none");
    Place().requiredAttemptsBeforeShowing = 3;
    EXPECT_EQ(Offer(), "none");
    Place().requiredAttemptsBeforeShowing = 2;
    EXPECT_EQ(Offer(), "Coin ");

    // The first sequence that fits is used, even if it's empty.
    auto& sequences = Place().rewardedAdsSequences;
    // The player stands at 12, so the sequence for 20 comes too early, and the first one for 10 is
    // switched off. The second one for 10 is taken, without its empty term.
    sequences = {{20, true, {Pays({"star"})}},
                 {10, false, {Pays({"Life"})}},
                 {10, true, {Pays({"Moves"}), Pays({}), Pays({"BoosterBomb", "Coin"})}},
                 {0, true, {Pays({"Coin"})}}};
    EXPECT_EQ(Offer(), "Moves BoosterBomb ");
    sequences[2].rewardsPerAd = {Pays({})};
    EXPECT_EQ(Offer(), "none");
    // This wider check still says yes although Offer finds nothing. Once the place is switched
    // off, both say no.
    EXPECT_TRUE(service.HasAvailableSequenceForAnyContext());
    Place().enabled = false;
    EXPECT_EQ(Offer(), "none");
    EXPECT_FALSE(service.HasAvailableSequenceForAnyContext());
}

TEST_F(OfferedAds, AreCountedInEachVisit) {
    // The second presentation at Here reaches this limit, while the one at There belongs to
    // another place. A new session id starts the count again.
    Place().timesAllowedPerLevelAttempt = 2;
    events.InvokeAdPresented("Here");
    EXPECT_EQ(Offer(), "Coin ");
    events.InvokeAdPresented("Here");
    events.InvokeAdPresented("There");
    EXPECT_EQ(Offer(), "none");
    session = "second";
    EXPECT_EQ(Offer(), "Coin ");

    // Lost draws also count. A chance of 0 still wins one draw in a hundred.
    VellumRandom::SeedAll(7);
    Place().randomChanceToShow = 0;
    // A limit of 0 means no limit, or the 4000 offers would soon stop. One win in a hundred gives
    // about 40 of them. The count ends at 4000 - shown because the lost draws are counted by the
    // service, while nothing here raises a presentation for the wins.
    Place().timesAllowedPerLevelAttempt = 0;
    int shown = 0;
    for (int i = 0; i < 4000; ++i) shown += Offer() != "none";
    EXPECT_NEAR(shown, 40, 20);
    EXPECT_EQ(persistence.SessionPresentationCount("Here", session), 4000 - shown);
}

TEST_F(OfferedAds, StartingACooldownPausesOffers) {
    FakeCalendar calendar(DateTime::On(2026, 3, 7));
    Place().cooldownInSeconds = 60;
    EXPECT_EQ(Offer(), "Coin ");
    RewardedAdsPersistence::StartContextCooldown("Here");
    EXPECT_EQ(Offer(), "none");
    // The clock goes back by more than a year, yet the wait doesn't grow by that: 60 seconds after
    // the new time the offer returns.
    calendar.now = DateTime::On(2025, 3, 7);
    EXPECT_EQ(Offer(), "none");
    calendar.now = DateTime::On(2025, 3, 7, 0, 1);
    EXPECT_EQ(Offer(), "Coin ") << "a clock that was set back only costs one pause";
}

TEST_F(ControlledAds, EachVideoPaysItsOwnReward) {
    std::string told;
    const Connection presented =
        events.AdPresented.Connect([&told](const auto& ad) { told += ad.context + " "; });
    const Connection failed = events.AdFailed.Connect([&told](const auto&) { told += "failed "; });
    const Connection completed = events.AdCompleted.Connect([&told](const auto& ad) {
        told += ad.currentLevelAttemptSessionId + std::to_string(ad.rewards.Rewards().size()) + " ";
    });
    const auto ads = Make({Term({"Moves"}), Term({"BoosterBomb", "Coin"})});
    EXPECT_EQ(Show(*ads), "paid Moves more");
    videos.isWatched = false;
    EXPECT_EQ(Show(*ads), "not paid BoosterBomb Coin more") << "the same rewards are offered again";
    videos.isWatched = true;
    // Terms are counted from 1. The first was paid, and the unwatched video has left the second
    // one current, so it can still be earned.
    EXPECT_EQ(ads->GetAdsSequence().CurrentSequenceTerm(), 2);
    EXPECT_EQ(Show(*ads), "paid BoosterBomb Coin more") << "the presenter still has videos";
    EXPECT_FALSE(ads->HasAdToShow());
    // With both terms used up no video is shown, so told gets no further entry.
    EXPECT_EQ(Show(*ads), "not paid");
    EXPECT_EQ(told, "Here first1 Here failed Here first2 ");
}

TEST_F(ControlledAds, DrawOneOfSeveralByWeight) {
    AdRewards term = Term({"Coin", "BoosterRocket"}, true);
    // Weights of 3 and 1 give the rocket one draw in four, about 100 of 400. Each show uses up one
    // term, hence the 400 of them.
    term.weightedRewards[0].weight = 3;
    const auto ads = Make(std::vector<AdRewards>(400, term));
    VellumRandom::SeedAll(7);
    int rockets = 0;
    for (int i = 0; i < 400; ++i) rockets += Show(*ads) == "paid BoosterRocket more";
    EXPECT_NEAR(rockets, 100, 30);
}

// The next video is requested after each one, even if that wasn't watched. Waiting for it has a
// limit.
TEST_F(ControlledAds, AskForTheNextVideo) {
    videos.staysThere = false;
    const auto ads = Make({Term({"Coin"}), Term({"Coin"})});
    for (const bool isWatched : {false, true}) {
        videos.isWatched = isWatched;
        videos.isThere = true;
        videos.prepared = 0;
        Show(*ads);
        EXPECT_EQ(videos.prepared, 1) << isWatched;
    }
    videos.isPreparing = true;
    const auto waiting = Make({Term({"Coin"})});
    waiting->PrepareAdForContext();
    int steps = 0;
    // The presenter goes on preparing for ever, so the time limit has to end the wait, after about
    // videoTimeout / 0.5 steps. The bound of 99 makes a missing limit fail instead of looping
    // without end.
    for (; waiting->IsPreparingAd() && steps < 99; ++steps) FiberCtrl::Step();
    EXPECT_NEAR(steps, RewardedAdsController::videoTimeout / frameClock.step, 1);
}
