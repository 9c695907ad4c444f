/*
 * Checks the path of a rewarded video from a place in the game to a provider and back: pauses and
 * daily limits, the choice of provider, music and resumes around a video, fetching with a time
 * limit, and the logged events. TestAds supplies the system behind Videos(), with a configuration
 * and a calendar that the tests change. Each video runs in a fiber that the test steps itself,
 * setting closed on the provider to end it.
 */
#include "TestAds.h"
#include "foundation/log/recorded_log.h"
#include "persistence/device/ActivityManager.h"

#include <gtest/gtest.h>

namespace {
struct VideosTest : testing::Test, TestAds {
    // The first step starts the video, and the second ends it in the way given by closes. The
    // callback writes to its own copy of completed, but copies share their value, so the result
    // reaches the caller; without a callback it stays false.
    bool Show(const char* place, std::optional<bool> closes) {
        EnumeratorResult<bool> completed;
        Fiber show(Videos().ShowRewardedVideo(
                       {place, {}}, [completed](bool done) mutable { completed.value = done; }),
                   FiberBucket::Manual);
        show.Step();
        first.closed = closes;
        show.Step();
        return completed;
    }

    // The provider made with 10 is asked before the one made with 5, even where it's registered
    // later.
    FakeVideos first{"first", 10}, second{"second", 5};
};
}  // namespace

TEST_F(VideosTest, RestAfterEachOneAndHaveADailyLimit) {
    config.Allow("Rests", 300, 9);
    config.Allow("Twice", 0, 2);
    config.Allow("Once", 0, 0);
    config.Allow("Days", 90000, 9);
    config.Allow("Days", 0, 9);  // only the first entry is used
    Videos();
    const RewardedVideoCoolDowns coolDowns(system->adConfigurationProvider);
    const auto watch = [](const char* place, int times = 1) {
        for (; times > 0; --times)
            RewardedVideoStorage(place).SetDateForLastVideoShown(DateTime::UtcNow());
    };
    EXPECT_LT(coolDowns.SecondsLeft("Rests"), 0);
    calendar.now = DateTime::On(2026, 3, 7, 22, 30, 15);
    watch("Rests");
    watch("Twice", 2);
    watch("Once");
    watch("Days");
    // It's now 22:31:55. Rests has 300 - 100 = 200 seconds left, or 03:20. Twice and Once have
    // used up their day and wait for midnight, 01:28:05 away. Days has 90000 - 100 = 89900 seconds
    // left, a day and 00:58:20, and the text leaves out the day.
    Pass(100);
    const struct {
        const char *place, *left;
    } cases[] = {{"Rests", "03:20"},
                 {"Twice", "01:28:05"},
                 {"Once", "01:28:05"},
                 {"Days", "00:58:20"},
                 {"Unknown", ""}};
    for (const auto& [place, left] : cases) {
        EXPECT_EQ(coolDowns.GetTimeLeftString(place), left) << place;
        EXPECT_EQ(coolDowns.IsInCooldown(place), *left != 0) << place;
    }
    // 6000 seconds lead to 00:11:55, past midnight and past the pause of Rests. Days isn't checked
    // here because its 25 hours aren't over.
    Pass(6000);  // another day
    for (const char* const place : {"Rests", "Twice", "Once"})
        EXPECT_EQ(coolDowns.GetTimeLeftString(place), "") << place;
    watch("Twice");
    EXPECT_EQ(RewardedVideoCoolDowns::CountVideosToday("Twice"), 1);
    // Leads from 8 March to 8 April. Comparing the day of the month alone would still count the
    // video.
    Pass(31 * 86400);  // the same day of the next month
    EXPECT_EQ(RewardedVideoCoolDowns::CountVideosToday("Twice"), 0);
}

TEST_F(VideosTest, ComeAgainAfterOnePauseWhenTheClockIsPutBack) {
    config.Allow("Lives", 300, 1);
    Videos();
    const RewardedVideoCoolDowns coolDowns(system->adConfigurationProvider);
    RewardedVideoStorage("Lives").SetDateForLastVideoShown(DateTime::UtcNow());
    // Measured against the stored date, the wait would now be a year and 300 seconds. It's cut to
    // one full pause, and the daily limit of 1 doesn't hold either, as the video bears another
    // date.
    Pass(-365 * 86400.0);
    EXPECT_EQ(coolDowns.SecondsLeft("Lives"), 300);
    Pass(301);
    EXPECT_FALSE(coolDowns.IsInCooldown("Lives"));
}

TEST_F(VideosTest, AreShownByTheFirstProviderThatHasOne) {
    config.Allow("Lives", 0, 9);
    Videos().RegisterRewardedVideoProvider(second);
    Videos().RegisterRewardedVideoProvider(first);
    EXPECT_THROW(Videos().RegisterRewardedVideoProvider(first), std::logic_error);
    RecordedLog log;
    EXPECT_TRUE(Show("Lives", true));
    EXPECT_EQ(std::pair(first.shown, second.shown), std::pair(1, 0));
    EXPECT_FALSE(log.Take().contains("No rewarded video"))
        << "the second provider needn't be asked";

    // first has a video but is switched off, so it's passed over. second is still preparing one,
    // so the place counts as waiting.
    first.isEnabled = second.isThere = false;
    second.isPreparing = true;
    EXPECT_FALSE(Videos().CanShowRewardedVideo("Lives"));
    EXPECT_TRUE(Videos().IsRequestingVideoForContext("Lives"));
    EXPECT_FALSE(Show("Lives", true));
    first.isEnabled = true;
    EXPECT_FALSE(Videos().IsRequestingVideoForContext("Lives")) << "there is already a video";
    EXPECT_TRUE(Videos().IsVideoAvailableForProvider("first", "Lives"));
    EXPECT_FALSE(Videos().IsVideoAvailableForProvider("second", "Lives"));
    EXPECT_TRUE(Videos().CanShowRewardedVideo("Off"))
        << "this doesn't check whether the place is enabled";
    EXPECT_FALSE(Videos().IsPlacementEnabled("Off"));
}

// However a video ends, the music plays again, and the next resume isn't ignored.
TEST_F(VideosTest, RestoreMusicAndResumesHoweverTheyEnd) {
    config.Allow("Lives", 0, 9);
    Videos().RegisterRewardedVideoProvider(first);
    std::string told;
    const Connection failed =
        Videos().OnRewardedVideoFailed.Connect([&told](const auto&) { told += "failed "; });
    const Connection completed =
        Videos().OnRewardedVideoCompleted.Connect([&told](const auto&) { told += "completed "; });
    const auto isAsBefore = [this] {
        FiberCtrl::Step();  // resumes are ignored for one frame more
        FiberCtrl::Step();
        return !isSilent && !Videos().IsPlayingVideo() &&
               !ActivityManager::IgnoreNextOnResumeEventIfNoNewIntent();
    };
    for (const bool watched : {true, false}) {
        Show("Lives", watched);
        EXPECT_TRUE(isAsBefore());
    }
    first.tells = false;
    Show("Lives", false);
    EXPECT_TRUE(isAsBefore());
    EXPECT_EQ(told, "completed failed failed ");
    // Three videos were shown, but just the completed one counts towards the daily limit.
    EXPECT_EQ(RewardedVideoCoolDowns::CountVideosToday("Lives"), 1);
    {
        // The fiber is destroyed at the end of this block, in the middle of its video. Music and
        // resumes must therefore be restored when the coroutine is torn down, not by code that
        // follows its wait.
        Fiber cutOff(Videos().ShowRewardedVideo({"Lives", {}}, [](bool) {}), FiberBucket::Manual);
        cutOff.Step();
        EXPECT_TRUE(isSilent && Videos().IsPlayingVideo());
        EXPECT_TRUE(ActivityManager::IgnoreNextOnResumeEventIfNoNewIntent());
    }
    EXPECT_TRUE(isAsBefore());
}

TEST_F(VideosTest, FetchGivesUpAfterItsTimeLimit) {
    config.Allow("Lives", 0, 9);
    Videos().RegisterRewardedVideoProvider(first);
    int told = 0;
    // With no patience the fetch ends in its first step and never calls back, although a video
    // turns up right after. With 10 it's still waiting and shows that video. Each fetch makes one
    // request, which gives 2 in all.
    for (const int patience : {0, 10}) {
        first.isThere = false;
        Fiber fetch(Videos().FetchAndShowRewardedVideo(
                        {"Lives", {}}, [&told](bool) { ++told; }, patience),
                    FiberBucket::Manual);
        EXPECT_EQ(fetch.Step(), patience > 0);
        first.isThere = true;
        fetch.Step();
        first.closed = true;
        fetch.StepUntilTerminated();
        EXPECT_EQ(told, patience > 0);
    }
    EXPECT_EQ(first.requests, 2);
}

// The id stays the same from the button to the end of the video.
TEST_F(VideosTest, AreLoggedUnderOneId) {
    config.Allow("Lives", 0, 9);
    Videos().RegisterRewardedVideoProvider(first);
    const auto idIn = [](const std::string& event) {
        const auto at = event.find("TransactionId=") + 14;
        return event.substr(at, event.find_first_of(" \n", at) - at);
    };
    system->rewardedVideoAnalytics.LogVideoPlacementDisplayed({"Lives", {{"Life", 1}}});
    const std::string displayed = heard.Text();
    EXPECT_NE(displayed.find(R"(Rewards=[{"Type":"Life","Amount":1}])"), displayed.npos);
    EXPECT_TRUE(displayed.starts_with("RewardedVideoPlacementDisplayed ")) << displayed;
    const std::string id = idIn(displayed);
    EXPECT_EQ(id.size(), 36u);

    Show("Lives", true);
    std::string events = heard.Text();
    EXPECT_TRUE(events.starts_with("rewardedVideoImpression ")) << events;
    EXPECT_EQ(idIn(events), id);
    events.erase(0, events.find('\n') + 1);
    EXPECT_TRUE(events.starts_with("rewardedVideoCompleted ")) << events;
    EXPECT_EQ(idIn(events), id);
    // No button was logged before this video, so there is no id for it to take over.
    Show("Lives", false);
    EXPECT_EQ(idIn(heard.Text()), "") << "the id ends with its video";
    system->rewardedVideoAnalytics.LogVideoImpression({"Lives", {}}, "first", "");
    EXPECT_FALSE(heard.Text().contains("UniqueIdentifier")) << "the provider hasn't given any";
}
