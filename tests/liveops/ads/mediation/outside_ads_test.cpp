// Ads from an outside library, which may misbehave.
#include "FakeAdLibrary.h"
#include "analytics/events/IExternalAnalytics.h"
#include "analytics/events/RecordingAnalytics.h"
#include "engine/input/input.h"
#include "foundation/fibers/fiber.h"
#include "foundation/time/clock.h"
#include "liveops/ads/IMusicControlProvider.h"
#include "liveops/ads/mediation/MedvaneAdEventsLogger.h"
#include "liveops/ads/mediation/MedvaneAnalytics.h"
#include "liveops/ads/mediation/MedvaneProviders.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
using enum MedvaneEventKind;

// The fixture passes itself to the providers as music control, form and availability check, so a
// test reads their effects from plain fields. The order of the members matters: library, events
// and data come before the providers that are built from them, and show comes after, so it's
// destroyed first, while the providers whose coroutines it runs still exist.
struct OutsideAds : testing::Test,
                    IMusicControlProvider,
                    IPersonalizedAdsFormController,
                    IAdAvailabilityProvider,
                    IExternalAnalytics {
    // The frame clock is shared by all tests. Without this, each would start at whatever time the
    // one before it had left.
    OutsideAds() { frameClock = {}; }

    void PauseMusic() override { isSilent = true; }
    void ResumeMusic() override { isSilent = false; }
    bool IsAllowedToPlayMusic() const override { return !isSilent; }
    Routine ShowForm() override {
        ++forms;
        while (formStands) co_yield NextStep;
    }
    bool HasShownFormBefore() const override { return false; }
    bool ShouldShowForm() const override { return formIsWanted; }
    bool AreRewardedVideosEnabled() const override { return true; }
    bool AreInterstitialsEnabled() const override { return true; }
    void RegisterListener(IExternalAnalyticsListener&) override {}
    void Track(std::string_view name, const ExternalValue& value) override {
        tracked += std::string(name) + " " + ToText(value) + "\n";
    }

    // Goes through a whole successful request. hasVideo is set before the event, so a listener
    // that asks the library at once finds the video it was told of.
    void Load(const std::string& id) {
        videos.RequestVideo();
        library.hasVideo = true;
        library.SendEvent(RewardedVideoAdReady, id);
    }
    void Show() {
        outcomes.clear();
        show.Start(videos.ShowVideo(
            "Somewhere",
            [this](const auto& started) { outcomes += "start " + started.uniqueIdentifier; },
            [this](const VideoCompletedParameters& over) {
                // The comma belongs to the end rather than the start, so a video that fails
                // without having started leaves a text with a leading comma.
                outcomes +=
                    (over.didComplete ? ", watched " : ", not watched ") + over.uniqueIdentifier;
            }));
        show.Step();
    }
    // Takes one step however many seconds pass, so a wait in the coroutine has to end by comparing
    // times, not by counting steps.
    void Pass(double seconds) {
        frameClock.unscaledTime += seconds;
        show.Step();
    }

    FakeAdLibrary library;
    MedvaneEvents events{library};
    MedvaneData data{.rewardedVideoLoadMode = RewardedVideoLoadMode::Manual};
    MedvaneRewardedVideoProvider videos{{library, events, data, *this, *this, *this}};
    MedvaneInterstitialProvider interstitials{{library, events, data, *this, *this, *this}};
    Fiber show{FiberBucket::Manual};
    std::string outcomes, tracked;
    bool isSilent = false, formIsWanted = false, formStands = false;
    int forms = 0;
};
}  // namespace

TEST_F(OutsideAds, AreRequestedAgainAfterAFailure) {
    library.hasVideo = true;
    EXPECT_FALSE(videos.IsVideoAvailableForContext("Somewhere")) << "no video was requested";
    library.hasVideo = false;
    videos.RequestVideo();
    videos.RequestVideo();
    EXPECT_EQ(library.TakeLog(), "load ");
    EXPECT_TRUE(videos.IsPreparingVideo());
    library.SendEvent(RewardedVideoAdLoadFailed);
    EXPECT_FALSE(videos.IsPreparingVideo());
    // The pause lasts 30 seconds: nothing is loaded after 29, and one more second lets the next
    // request through. RequestVideoNow below doesn't keep this pause, as it loads right after a
    // failure.
    Pass(29);
    videos.RequestVideo();
    EXPECT_EQ(library.TakeLog(), "") << "requests need a pause between them";
    Pass(1);
    videos.RequestVideo();
    EXPECT_EQ(library.TakeLog(), "load ");
    library.SendEvent(RewardedVideoAdLoadFailed);
    videos.RequestVideoNow();
    EXPECT_EQ(library.TakeLog(), "load ");
    // This time the library gives no answer. After 60 seconds the request is given up, and
    // RequestVideo may load again without a further pause.
    Pass(60);
    EXPECT_FALSE(videos.IsPreparingVideo()) << "the request has timed out";
    videos.RequestVideo();
    EXPECT_EQ(library.TakeLog(), "load ");

    library.hasVideo = true;
    library.SendEvent(RewardedVideoAdReady, "1");
    EXPECT_TRUE(videos.IsVideoAvailableForContext("Somewhere"));
    // No placement is configured for this context, so it falls back to Default, and a cap on that
    // name closes it. IsVideoAvailable asks without a context and leaves caps aside.
    library.capped = {"Default"};
    EXPECT_FALSE(videos.IsVideoAvailableForContext("Somewhere"));
    EXPECT_TRUE(videos.IsVideoAvailable());
}

TEST_F(OutsideAds, EndAsTheLibrarySays) {
    // Whether the ad was opened decides the outcome here: the three cases with
    // RewardedVideoAdOpened count as watched, even without a reward or a close, and the two
    // without it don't.
    const struct {
        std::vector<MedvaneEventKind> said;
        const char* outcome;
    } cases[] = {
        {{RewardedVideoAdOpened, RewardedVideoAdRewarded, RewardedVideoAdClosed}, "watched"},
        {{RewardedVideoAdOpened, RewardedVideoAdClosed}, "watched"},
        {{RewardedVideoAdShowFailed}, "not watched"},
        {{}, "not watched"},                   // the library never reports anything
        {{RewardedVideoAdOpened}, "watched"},  // it never reports that the ad has closed
    };
    int number = 0;
    for (const auto& [said, outcome] : cases) {
        const std::string id = std::to_string(++number);
        Load(id);
        Show();
        EXPECT_TRUE(isSilent);
        for (const MedvaneEventKind kind : said) library.SendEvent(kind, id);
        // Picks the two cases in which the library leaves the video hanging, with no event or just
        // the opening. They end by a limit of 120 seconds: still running after 119, over after one
        // more. In the other cases no time passes, so the events alone must end the video.
        if (said.size() < 2 && said != std::vector{RewardedVideoAdShowFailed}) {
            Pass(119);
            EXPECT_FALSE(show.IsTerminated());
            Pass(1);
        }
        show.Step();
        EXPECT_TRUE(show.IsTerminated());
        EXPECT_EQ(outcomes, "start " + id + ", " + outcome + " " + id);
        EXPECT_FALSE(isSilent);
        EXPECT_FALSE(videos.IsPreparingVideo());
    }
    // The library has lost its video in the meantime.
    Load("9");
    // The provider was told of this video, but it's gone by the time it's to be shown. The show
    // ends without reporting a start, and the music must not stay paused.
    library.hasVideo = false;
    Show();
    EXPECT_EQ(outcomes, ", not watched 9");
    EXPECT_FALSE(isSilent);
}

TEST_F(OutsideAds, KeyPressThatReachesTheGameEndsTheVideo) {
    // Press and release both come before NextFrame, so the game sees them in the frame in which
    // Pass steps the video. The second NextFrame ends that frame, so that a later step doesn't
    // meet the same press again.
    const auto isOverAfterPress = [this] {
        input.PressKey(Key::Escape);
        input.PressKey(Key::Escape, false);
        input.NextFrame();
        Pass(1);
        input.NextFrame();
        return show.IsTerminated();
    };
    Load("1");
    Show();
    EXPECT_FALSE(isOverAfterPress()) << "the ad hasn't opened yet";
    library.coversGame = true;
    library.SendEvent(RewardedVideoAdOpened, "1");
    EXPECT_FALSE(isOverAfterPress()) << "the ad takes the press";
    library.coversGame = false;
    Pass(1);
    EXPECT_FALSE(show.IsTerminated()) << "there was no press";
    // The ad is open and no longer covers the game, so this press ends the video as watched,
    // without a close event. Four seconds have passed by then, far from the limit of 120.
    EXPECT_TRUE(isOverAfterPress());
    EXPECT_EQ(outcomes, "start 1, watched 1");
}

TEST_F(OutsideAds, IgnoreEventsOfOtherVideos) {
    Load("1");
    Show();
    library.SendEvent(RewardedVideoAdOpened, "1");
    library.SendEvent(RewardedVideoAdClosed, "1");
    show.Step();
    Load("2");
    Show();
    // If these were taken for video 2, the close would end it as watched. It has to go on until an
    // event with its own id arrives.
    for (const MedvaneEventKind late : {RewardedVideoAdOpened, RewardedVideoAdClosed}) {
        library.SendEvent(late, "1");
        library.SendEvent(late, "3");  // the next one is already on its way
    }
    show.Step();
    EXPECT_FALSE(show.IsTerminated());
    library.SendEvent(RewardedVideoAdShowFailed, "2");
    show.Step();
    EXPECT_EQ(outcomes, "start 2, not watched 2");
}

// A video's id isn't known if the video was there before it was requested.
TEST_F(OutsideAds, FinishedVideoIsNotTakenForTheNextOne) {
    data.rewardedVideoLoadMode = RewardedVideoLoadMode::Auto;
    library.hasVideo = true;
    // The library has had its video all along, so no ready event has brought an id, and the start
    // is reported with an empty one.
    videos.RequestVideo();
    Show();
    // This id belongs to the next video but arrives while the current one is still nameless. The
    // current one gets its id from the events of its own showing, so it ends as 1, not as 2.
    library.SendEvent(RewardedVideoAdAvailable, "2");
    library.SendEvent(RewardedVideoAdOpened, "1");
    library.SendEvent(RewardedVideoAdClosed, "1");
    show.Step();
    EXPECT_EQ(outcomes, "start , watched 1");
}

// If the game is killed while the form is open, the player gets no reward, but the video doesn't
// count towards the daily limit either.
TEST_F(OutsideAds, OfferTheFormBeforeTheyPay) {
    formIsWanted = formStands = true;
    Load("1");
    Show();
    library.SendEvent(RewardedVideoAdOpened, "1");
    library.SendEvent(RewardedVideoAdClosed, "1");
    show.Step();
    EXPECT_EQ(forms, 1);
    EXPECT_EQ(outcomes, "start 1");
    EXPECT_FALSE(isSilent);
    formStands = false;
    show.Step();
    EXPECT_EQ(outcomes, "start 1, watched 1");
}

TEST_F(OutsideAds, FillTheScreenToo) {
    interstitials.RequestInterstitial();
    EXPECT_TRUE(interstitials.IsRequestingInterstitial());
    library.hasInterstitial = true;
    library.SendEvent(InterstitialAdReady, "1");
    EXPECT_TRUE(interstitials.IsInterstitialAvailable());
    show.Start(interstitials.ShowInterstitial(
        [this](const auto& started) { outcomes += "start " + started.uniqueIdentifier; },
        [this](const auto& over) { outcomes += ", over " + over.uniqueIdentifier; }));
    show.Step();
    EXPECT_EQ(library.TakeLog(), "load-interstitial show=Default");
    library.SendEvent(InterstitialAdClosed, "1");
    show.Step();
    EXPECT_EQ(outcomes, "start 1, over 1");
    EXPECT_FALSE(interstitials.IsInterstitialAvailable());
}

TEST_F(OutsideAds, AreMeasuredOnce) {
    RecordingAnalytics analytics{AddMedvaneEvents};
    const MedvaneRewardedVideoEventsSender sender(events, analytics);
    const AdImpressionRevenueEventSender revenue(events, analytics, *this);
    library.SendEvent(RewardedVideoAdReady, "0");
    EXPECT_EQ(analytics.Text(), "") << "the library hadn't started";
    library.SendEvent(SdkInitializationCompleted);
    // Load time counts from the start of the library: 1.5 seconds are reported as 1500
    // milliseconds. Ready and available name the same ad, so together they make one line.
    frameClock.unscaledTime += 1.5;
    library.SendEvent(RewardedVideoAdReady, "1");
    library.SendEvent(RewardedVideoAdAvailable, "1");
    const std::string loaded = analytics.Text();
    EXPECT_TRUE(
        loaded.starts_with("medvaneRewardedVideoLoad Success=true LoadTime=1500 AuctionId=1"))
        << loaded;
    EXPECT_EQ(std::ranges::count(loaded, '\n'), 1);
    // Text returns what was recorded since its last call, so an empty text means that neither
    // repeat was reported.
    library.SendEvent(SdkInitializationCompleted);
    library.SendEvent(RewardedVideoAdReady, "1");
    EXPECT_EQ(analytics.Text(), "") << "these events were repeated";
    // The clock still stands at 1.5 seconds, so LoadTime=0 shows that this load isn't measured
    // from the first start of the library.
    library.SendEvent(RewardedVideoAdUnavailable);
    library.SendEvent(RewardedVideoAdLoadFailed);
    EXPECT_EQ(analytics.Text(),
              "medvaneRewardedVideoLoad Success=false LoadTime=0 ErrorCode=7 "
              "ErrorDescription=no luck\n");
    library.SendEvent(ImpressionDataReady, "1");
    library.SendEvent(ImpressionDataReady, "1");
    EXPECT_EQ(std::ranges::count(analytics.Text(), '\n'), 1);
    EXPECT_EQ(std::ranges::count(tracked, '\n'), 1);
    EXPECT_NE(tracked.find(R"("Revenue":0,)"), tracked.npos) << tracked;
}

TEST(MedvaneAdEventsLogger, LogsTheEventsOfTheLibrary) {
    const std::string rule(72, '-');
    const auto text = [](MedvaneEvent event) { return MedvaneAdEventsLogger::TextOf(event); };
    EXPECT_EQ(text({.kind = SdkInitializationCompleted}),
              "Medvane got SdkInitializationCompletedEvent");
    EXPECT_EQ(text({.kind = SegmentReceived}), "");
    EXPECT_EQ(text({.kind = RewardedVideoAdReady}), "");
    EXPECT_EQ(text({.kind = InterstitialAdLoadFailed, .error = {3, "late"}}),
              "####### [Interstitial] #######\n" + rule +
                  "\nInterstitial Load Error! Code: 3 - Description: late\n" + rule);
    EXPECT_EQ(text({.kind = RewardedVideoAdOpened, .ad = {.ab = "A", .country = "DK"}}),
              "####### [Rewarded Video] #######\n" + rule +
                  "\nRewardedVideo Opened\n\nA/B: A\nCountry: DK\nRevenue: \nAd Network: \nAd "
                  "Unit: \n" +
                  rule);
    EXPECT_EQ(std::ranges::count(text({.kind = ImpressionDataReady}), '\n'), 17);
}
