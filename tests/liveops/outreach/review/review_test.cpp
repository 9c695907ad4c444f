#include "boot/configuration/IConfigGetter.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "diagnostics/GivenConfig.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "level/next/IMainLevels.h"
#include "liveops/outreach/IStoreLauncher.h"
#include "liveops/outreach/review/ReviewRunner.h"
#include "liveops/placements/QuestionTurn.h"
#include "liveops/placements/no_views.h"
#include "persistence/store/opened_store.h"
#include "support/talk/IConversationRequests.h"
#include "support/talk/User.h"

#include <gtest/gtest.h>

namespace {
struct Player : IMainLevels, IAskForReviewFlowFactory, IStoreLauncher, support::IUser {
    int GetFarthestUnlockedLevelIndex() const override { return level - 1; }
    int GetHumanNumberFromLevelIndex(int index) const override { return index + 1; }
    int MaxAvailableLevel() const override { return 100; }

    Routine CreateReviewFlow(EnumeratorResult<ReviewResult> result) override {
        AddToLog("asked");
        result.value = review;
        co_return;
    }
    Routine CreateAskForFeedBackFlow(EnumeratorResult<WhenToLeaveFeedback> result) override {
        result.value = when;
        co_return;
    }
    Routine CreateFeedBackFlow(EnumeratorResult<FeedbackResult> result) override {
        result.value = feedback;
        co_return;
    }
    Routine CreateThankYouFlow() override {
        AddToLog("thanks");
        co_return;
    }
    Routine CreateRewardFlow(int coins) override {
        AddToLog(std::to_string(coins));
        co_return;
    }
    void OpenCurrentStore() override {}
    void OpenStoreForGameId(const std::string&) override {}
    void OpenStoreForUserReview() override { AddToLog("store"); }

    std::string GetName() const override { return "Ida"; }
    void SetName(std::string) override {}
    bool PrefersTranslation() const override { return true; }
    void SetPrefersTranslation(bool) override {}
    std::string GetStoredMessage() const override { return ""; }
    void SetStoredMessage(std::string) override {}

    int level = 20;
    ReviewResult review;
    WhenToLeaveFeedback when = WhenToLeaveFeedback::NOW;
    FeedbackResult feedback{"Slow", true};
};

struct Desk : support::ITextSubmitter {
    Routine SubmitOnce(support::SubmitMessageData message, Json,
                       std::optional<support::SentText> doubtful,
                       std::function<void(support::SentText)> willSend,
                       EnumeratorResult<bool> hasArrived) override {
        AddToLog((doubtful ? "again:" : "") + message.Context + ":" + message.Message);
        willSend({message.Message, 0});
        hasArrived.value = isThere;
        co_return;
    }
    bool isThere = true;
};

struct NoRegistry : IPlacementRunnableRegistry {
    void Register(IPlacementRunnable&) override {}
    IPlacementRunnable* Find(std::string_view) const override { return nullptr; }
};

struct ReviewTest : testing::Test {
    ReviewTest() {
        FiberCtrl::Begin();
        config->LevelInterval = 10;
        config->CoinsRewardAmount = 5;
    }
    ~ReviewTest() override { FiberCtrl::AbandonAll(); }

    // Visits the main screen once, in a new run of the game.
    std::string Visit(int level, bool somebodyHasAsked = false) {
        player.level = level;
        QuestionTurn questions;
        questions.OnReturnStarted();
        if (somebodyHasAsked) questions.Take();
        PersistentDataHandler memory;
        FeedBackRunner feedBack(player, memory, player, desk, synchronization);
        ReviewRunner runner(memory, config, player, player, player, feedBack, questions, registry);
        NoViews views;
        Fiber run(runner.Run(views), FiberBucket::Manual);
        run.StepUntilTerminated();
        FiberCtrl::Step();
        asksAgain = memory.GetShouldAskAgain();
        return TakeLog();
    }

    OpenedStore store;
    Player player;
    Desk desk;
    NoRegistry registry;
    ISynchronizationEvents synchronization;
    GivenConfig<ReviewConfig> config;
    bool asksAgain = false;
};
}  // namespace

TEST_F(ReviewTest, IsAskedForOnceAtALevel) {
    player.review = {ReviewResult::EXIT};
    EXPECT_EQ(Visit(10, true), "");
    EXPECT_EQ(Visit(10), "asked");
    EXPECT_EQ(Visit(10), "");
    EXPECT_EQ(Visit(15), "");
    config->Enabled = false;
    EXPECT_EQ(Visit(20), "");
    config->Enabled = true;
    for (const int never : {0, -1}) {
        config->LevelInterval = never;
        EXPECT_EQ(Visit(20), "");
    }
    config->LevelInterval = 10;
    EXPECT_EQ(Visit(20), "asked");
    player.review.DontAskAgain = true;
    EXPECT_EQ(Visit(30), "asked");
    EXPECT_EQ(Visit(40), "");
}

TEST_F(ReviewTest, EachAnswerHasItsEnd) {
    using enum ReviewResult::Rating;
    using enum WhenToLeaveFeedback;
    const struct {
        ReviewResult review;
        WhenToLeaveFeedback when;
        FeedbackResult feedback;
        const char* heard;
        bool asksAgain;
    } cases[] = {
        {{FIVE_STARS}, NOW, {}, "asked store 5", false},
        {{EXIT, true}, NOW, {}, "asked", false},
        {{FOUR_OR_LESS}, NOT_NOW, {}, "asked", true},
        {{FOUR_OR_LESS, true}, NOT_NOW, {}, "asked", false},
        {{FOUR_OR_LESS}, NEVER, {}, "asked", false},
        {{FOUR_OR_LESS}, NOW, {"Slow", true}, "asked thanks review:Slow", false},
        {{FOUR_OR_LESS}, NOW, {" \n", true}, "asked", true},
        {{FOUR_OR_LESS, true}, NOW, {"Slow", false}, "asked", false},
    };
    for (const auto& c : cases) {
        PlayerPrefsUnsignedString("AskForReview", "").Delete();
        player.review = c.review;
        player.when = c.when;
        player.feedback = c.feedback;
        EXPECT_EQ(Visit(20), c.heard);
        EXPECT_EQ(asksAgain, c.asksAgain) << c.heard;
    }
}

TEST_F(ReviewTest, FeedbackIsKeptUntilItIsSent) {
    player.review = {ReviewResult::FOUR_OR_LESS};
    desk.isThere = false;
    EXPECT_EQ(Visit(20), "asked thanks review:Slow");
    PersistentDataHandler memory;
    const FeedBackRunner later(player, memory, player, desk, synchronization);
    const auto synchronize = [this] {
        synchronization.SynchronizationCompleted.Raise();
        FiberCtrl::Step();
        return TakeLog();
    };
    EXPECT_EQ(synchronize(), "again:review:Slow");
    desk.isThere = true;
    EXPECT_EQ(synchronize(), "again:review:Slow");
    EXPECT_EQ(synchronize(), "");
}

TEST_F(ReviewTest, WaitingFeedbackIsDeletedWithTheAccount) {
    player.review = {ReviewResult::FOUR_OR_LESS};
    desk.isThere = false;
    EXPECT_EQ(Visit(20), "asked thanks review:Slow");
    PersistentDataHandler memory;
    const FeedBackRunner later(player, memory, player, desk, synchronization);
    KorvanePlayerPrefs::PlayerDeleted.Raise(DeletedPlayer());
    synchronization.SynchronizationCompleted.Raise();
    FiberCtrl::Step();
    EXPECT_EQ(TakeLog(), "");
}
