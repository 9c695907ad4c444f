#include "boot/lifecycle/fake_life_cycle.h"
#include "diagnostics/crash/ICrashReporter.h"
#include "economy/lives/OwnedLives.h"
#include "level/metrics/LevelAttemptsTracker.h"
#include "level/metrics/UncompletedLevelAttempts.h"
#include "level/next/GivenLevel.h"
#include "level/next/ProgressionInMemory.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionData.h"

#include <gtest/gtest.h>

namespace {
using State = LevelAttemptsPersistableState;

struct AttemptsCount : testing::Test, OwnedItems {
    AttemptsCount()
        : OwnedItems(
              [](SettingsSections& sections) { sections.Add<State>("la", Table::Private); }) {}

    int End(bool completed) {
        data.SetCompletedStatus(completed);
        events.FinalResult.Raise(data);
        return tracker.GetAttemptsAtLatestLevel();
    }

    ILevelSessionEvents events;
    LevelSessionIdContainer id;
    LevelSessionData data{id};
    ProgressionInMemory progression;
    UserSettingsGetter<State> settings{document};
    LevelAttemptsTracker tracker{events, document, progression, settings};
};

struct InterruptedAttemptTest : testing::Test, OwnedLives {
    struct Crashes : ICrashReporter {
        bool DidCrashInLastSession() const override { return crashed; }
        bool crashed = false;
    };

    // Starts the game again, and returns the attempt that it then reports, if any.
    std::string NextRun(bool crashed = false) {
        FakeLifeCycle lifeCycle;
        Crashes crashes;
        crashes.crashed = crashed;
        ILevelSessionEvents nothing;
        UncompletedLevelAttempts attempts(nothing, lives, lifeCycle, crashes);
        std::string heard;
        const Connection found = attempts.FoundUncompletedLevelAttempt.Connect(
            [&](const UncompletedLevelAttempt& attempt) {
                EXPECT_EQ(attempt.levelSessionId, id.LevelSessionId());
                heard += Format("{0} {1}", ToText(attempt.levelAttemptTimeStamp),
                                attempt.consumesNormalLives ? "for a life" : "for free");
            });
        lifeCycle.BootWasCompleted();
        return heard;
    }

    void Play(std::string_view context, bool untilItsEnd) {
        FakeLifeCycle lifeCycle;
        Crashes crashes;
        ILevelSessionEvents events;
        const UncompletedLevelAttempts attempts(events, lives, lifeCycle, crashes);
        id.GenerateNewLevelSessionId();
        LevelSessionData data(id);
        data.SetContext(LevelPlayingContext(context));
        events.AttemptStarted.Raise(data);
        if (untilItsEnd) events.FinalResult.Raise(data);
    }

    LevelSessionIdContainer id;
};
}  // namespace

TEST_F(AttemptsCount, GrowsUntilTheProgressChanges) {
    EXPECT_EQ(End(false), 1);
    EXPECT_EQ(End(false), 2);
    EXPECT_EQ(End(true), 2);
    progression.ProgressChanged.Raise();  // to the same value
    EXPECT_EQ(tracker.GetAttemptsAtLatestLevel(), 2);
    progression.SetProgress(1);
    progression.ProgressChanged.Raise();
    EXPECT_EQ(tracker.GetAttemptsAtLatestLevel(), 0);
    EXPECT_EQ(settings.Get()->mainLevelProgression, 1);
}

TEST_F(AttemptsCount, LeavesOutALevelThatAnotherDeviceHasWon) {
    data.AddCustomData<ILevelInfo>(std::make_shared<GivenLevel>("Main", 10));
    EXPECT_EQ(End(false), 1);
    progression.SetProgress(10);
    progression.ProgressChanged.Raise();
    EXPECT_EQ(End(false), 0);
}

TEST_F(AttemptsCount, IsTakenOverWithTheProgressOfAnotherDevice) {
    const State last;
    settings.Get()->MergeFromOther({3, 5}, &last);
    progression.SetProgress(5);
    progression.ProgressChanged.Raise();
    EXPECT_EQ(tracker.GetAttemptsAtLatestLevel(), 3);
}

TEST(AttemptsCountOfTwoDevices, CountOfTheDeviceFurtherAheadWins) {
    const State last{};
    const struct {
        State local, newest;
        const State* last;
        State merged;
    } cases[] = {{{2, 10}, {1, 12}, &last, {1, 12}},
                 {{2, 10}, {5, 10}, &last, {5, 10}},
                 {{2, 12}, {5, 10}, &last, {2, 12}},
                 {{2, 12}, {5, 10}, nullptr, {5, 10}}};
    for (const auto& one : cases) {
        State state = one.local;
        state.MergeFromOther(one.newest, one.last);
        EXPECT_EQ(state.attemptsForLastLevel, one.merged.attemptsForLastLevel);
        EXPECT_EQ(state.mainLevelProgression, one.merged.mainLevelProgression);
    }
}

TEST_F(InterruptedAttemptTest, AttemptIsReportedOnceInTheNextRun) {
    EXPECT_EQ(NextRun(), "") << "a new player";
    Play("Main", true);
    EXPECT_EQ(NextRun(), "");
    Play("Main", false);
    EXPECT_EQ(NextRun(true), "") << "a crash isn't the player's choice";
    const std::string begun = ToText(calendar.now);
    EXPECT_EQ(NextRun(), begun + " for a life");
    EXPECT_EQ(NextRun(), "");
    Play("VideoMatchLevel", false);
    EXPECT_EQ(NextRun(), begun + " for free");
}

// An attempt is saved together with everything else that has changed in this frame, so that players
// can't get the life back by closing the game.
TEST_F(InterruptedAttemptTest, StartedAttemptIsSavedAtOnce) {
    KorvanePlayerPrefs::OnFrameEnd();  // so that the next automatic save is some seconds away
    Workers::Finish();
    Play("Main", false);
    FiberCtrl::Step();
    KorvanePlayerPrefs::OnFrameEnd();
    Workers::Finish();
    store.Reopen();
    EXPECT_NE(NextRun(), "");
}
