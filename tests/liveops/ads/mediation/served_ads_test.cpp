// The ad library that ships with the game, with its real thread and real requests.
#include "engine/web/game_service.h"
#include "foundation/records/json_serializer.h"
#include "foundation/threads/main_thread.h"
#include "foundation/time/clock.h"
#include "liveops/ads/mediation/ServedAds.h"
#include "service/WebServer.h"

#include <gtest/gtest.h>

namespace {
// An event takes a long way here: the library asks a real server, calls its listener outside the
// main thread, and the listener posts the kind back to be added to heard. library is declared last
// so that it's destroyed first, while the server and frameEnded still exist.
struct ServedAdsTest : testing::Test, IAdScreen {
    ServedAdsTest() {
        frameClock = {};
        // Makes delays of the web follow frameClock, so a test can pass 30 seconds without waiting
        // for them. The setting outlives the fixture, which is why the destructor takes it back.
        webTimeFollowsFrames = true;
        library.emplace(*this, server.Start(), frameEnded);
        library->Listen([this](const MedvaneEvent& event) {
            EXPECT_FALSE(MainThread::IsCurrent());
            MainThread::Post([this, kind = event.kind] { heard.push_back(kind); });
        });
        library->SetManualLoadRewardedVideo(true);
    }
    ~ServedAdsTest() override { webTimeFollowsFrames = false; }

    void PlayFilm(int number, std::function<void(bool)> closed) override {
        film = number;
        closeFilm = std::move(closed);
    }
    void ShowInterstitial(std::function<void()>) override {}
    bool IsShowing() const override { return false; }

    ServiceAnswer Answer(const ServiceRequest& request) const {
        const auto asked = JsonSerializer::Decode<AdsRequest>(request.body).value();
        AdsResponse told = answer;
        if (asked.appKey != "key") told.error = {1, "Who are you?"};
        return {.text = JsonSerializer::Encode(told), .gameDelay = heldBack};
    }

    // Does what the frame loop does at the end of a frame.
    void Frame(double seconds = 0) {
        // The order matters: the time is set before the library does its work for the frame, and
        // the answers must be in before posted events run. Without the wait, events would turn up
        // in one frame or another depending on the real speed of the server.
        frameClock.unscaledTime += seconds;
        frameEnded.Raise();
        AwaitedWork::WaitForAll();
        MainThread::RunPosted();
    }
    std::vector<MedvaneEventKind> TakeEvents() { return std::exchange(heard, {}); }

    AdsResponse answer{
        .ad = {.auctionId = "1"}, .capped = {{"", false}, {"Full", true}}, .film = 3};
    std::atomic<double> heldBack = 0;
    WebServer server{[this](const ServiceRequest& request) { return Answer(request); }};
    Event<> frameEnded;
    std::vector<MedvaneEventKind> heard;
    int film = 0;
    std::function<void(bool)> closeFilm;
    std::optional<ServedAds> library;
};
using Said = std::vector<MedvaneEventKind>;
using enum MedvaneEventKind;
}  // namespace

TEST_F(ServedAdsTest, RaisesEventsAtTheEndOfTheFrame) {
    library->LoadRewardedVideo();
    Frame();
    EXPECT_EQ(TakeEvents(), Said{}) << "the library hasn't been started";
    // Both loads are asked for before Init, and their ready events follow once the library has
    // started.
    library->LoadInterstitial();
    library->Init("key");
    Frame();
    EXPECT_EQ(TakeEvents(), (Said{SdkInitializationCompleted, SegmentReceived, RewardedVideoAdReady,
                                  InterstitialAdReady}));
    EXPECT_TRUE(library->IsRewardedVideoAvailable());
    EXPECT_TRUE(library->IsRewardedVideoPlacementCapped("Full"));
    EXPECT_FALSE(library->IsRewardedVideoPlacementCapped("Other"));

    library->ShowRewardedVideo("Other");
    EXPECT_FALSE(library->IsRewardedVideoAvailable());
    Frame();
    EXPECT_EQ(film, 3);
    Frame();
    closeFilm(true);
    Frame();
    EXPECT_EQ(TakeEvents(), (Said{RewardedVideoAdOpened, ImpressionDataReady,
                                  RewardedVideoAdRewarded, RewardedVideoAdClosed}));
}

TEST_F(ServedAdsTest, HandlesRepeatedDelayedAndMissingAnswers) {
    library->Init("key");
    Frame();
    TakeEvents();
    answer.tellsTwice = true;
    library->LoadRewardedVideo();
    Frame();
    EXPECT_EQ(TakeEvents(), (Said{RewardedVideoAdReady}));
    // The repeated answer comes one second after the first: not yet after 0.9, but after 0.1 more.
    Frame(0.9);
    EXPECT_EQ(TakeEvents(), Said{});
    Frame(0.1);
    EXPECT_EQ(TakeEvents(), (Said{RewardedVideoAdReady}));

    answer.tellsTwice = false;
    heldBack = 3;
    library->LoadRewardedVideo();
    Frame();
    EXPECT_EQ(TakeEvents(), Said{}) << "no frame waits for a delayed answer";
    Frame(3);
    EXPECT_EQ(TakeEvents(), (Said{RewardedVideoAdReady}));
    // 31 seconds are beyond what a load waits for, and it fails within the same frame, although no
    // time passes. The 3 seconds above were waited for.
    heldBack = 31;
    library->LoadRewardedVideo();
    Frame();
    EXPECT_EQ(TakeEvents(), (Said{RewardedVideoAdLoadFailed}));
}

TEST_F(ServedAdsTest, UpdatesWhichPlacesAreCapped) {
    library->Init("key");
    library->LoadRewardedVideo();
    Frame();
    TakeEvents();
    // Capped places are asked for again after 30 seconds. The failed answer leaves the old caps in
    // force; the next one, due after 29 + 1 more seconds, lists none and so removes them.
    answer.error.code = 1;
    Frame(30);
    EXPECT_TRUE(library->IsRewardedVideoPlacementCapped("Full"));
    answer = {.ad = {.auctionId = "2"}};
    Frame(29);
    EXPECT_TRUE(library->IsRewardedVideoPlacementCapped("Full"));
    Frame(1);
    EXPECT_FALSE(library->IsRewardedVideoPlacementCapped("Full"));
    EXPECT_EQ(TakeEvents(), Said{}) << "the library still has the first video";
}

TEST_F(ServedAdsTest, CanQuitWhileWaitingForAnAnswer) {
    std::atomic<bool> isAsked = false, mayAnswer = false;
    WebServer slow([&](const ServiceRequest&) {
        isAsked = true;
        while (!mayAnswer) std::this_thread::yield();
        return ServiceAnswer{};
    });
    {
        // Leaving this block destroys the library while its request is unanswered. A destructor
        // that waited for the answer would hang, since mayAnswer is set after the block.
        ServedAds other(*this, slow.Start(), frameEnded);
        other.Listen([](const MedvaneEvent&) {});
        other.Init("key");
        while (!isAsked) std::this_thread::yield();
    }
    // Lets the handler return, so that slow can be destroyed. The flags are declared before slow
    // and outlive it.
    mayAnswer = true;
}
