#include "analytics/events/IExternalAnalytics.h"
#include "analytics/events/RecordingAnalytics.h"
#include "board/GameFrom.h"
#include "board/spawning/IDynamicDifficultyAdjustment.h"
#include "economy/times/RunningTime.h"
#include "foundation/call_log.h"
#include "level/metrics/LevelAnalyticsConfig.h"
#include "level/metrics/LevelAttemptsEvents.h"
#include "level/metrics/LevelEventsSystem.h"
#include "level/metrics/LevelMetrics.h"
#include "level/metrics/LevelSessionAnalyticsObservers.h"
#include "level/next/GivenLevel.h"
#include "level/next/IEndOfContentLevels.h"
#include "level/next/ProgressionInMemory.h"
#include "level/rewards/ILevelRewardGetter.h"
#include "level/session/AttemptTimeClock.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelPlayState.h"
#include "level/session/LevelSessionData.h"
#include "level/start/BoostersSystem.h"
#include "rewards/core/RewardPackage.h"

#include <gtest/gtest.h>

void AddLevelEvents(EventClasses& events);

namespace {
struct LevelEventsTest : testing::Test,
                         TestGames,
                         OwnedItems,
                         IExternalAnalytics,
                         ILevelRewardGetter,
                         IEndOfContentLevelsPersistenceReader,
                         IDynamicDifficultyAdjustmentDataIds,
                         IConfigGetter<LevelAnalyticsConfig> {
    void RegisterListener(IExternalAnalyticsListener&) override {}
    void Track(std::string_view event, const ExternalValue& value) override {
        AddToLog(std::string(event) + ToText(value));
    }
    std::shared_ptr<const RewardPackage> TryFindReward() const override { return present; }
    int GetMainLevelDatabaseReachedIndex() const override { return 40; }
    int GetNextLevelToPlayIndex() const override { return -1; }
    bool IsLoopingLevels() const override { return true; }
    bool IsPlayerAtTheEndOfContent() const override { return true; }
    bool ShouldSyncWithMainProgression() const override { return false; }
    std::optional<std::string> TryFindAvailableAttemptsSpawnDataWithId(
        LevelDifficulty) const override {
        return attemptsId;
    }
    std::optional<std::string> TryFindAvailableGoalDistanceSpawnDataWithId(
        LevelDifficulty) const override {
        return "near";
    }
    std::shared_ptr<const LevelAnalyticsConfig> Get() const override {
        return std::make_shared<LevelAnalyticsConfig>(config);
    }

    // A session with main level 7.
    struct Visit {
        Visit(LevelEventsTest& t, std::string_view picture)
            : t(t),
              board(t.access.Start(
                  {.level = LevelFromPicture(picture).value(), .levelName = "seam"})),
              info(std::make_shared<GivenLevel>("Main", 7)),
              state(std::make_shared<LevelPlayState>(*board, *info, info->context)) {
            data.SetContext(info->context);
            data.AddCustomData<ILevelInfo>(info);
            data.AddCustomData<ILevelPlayStateReader>(state);
            data.AddCustomData<ILevelMetricsReader>(
                std::make_shared<LevelMetrics>(*board, t.inventory, t.boosters.boosters));
            data.AddCustomData<GameboardGetter>(
                std::make_shared<GameboardGetter>(GameboardGetter{*board}));
            data.AddCustomData<AttemptTimeClock>(std::make_shared<AttemptTimeClock>());
            t.id.GenerateNewLevelSessionId();
            t.sessions.SessionStarted.Raise(data);
            t.sessions.AttemptStarted.Raise(data);
        }
        // Returns the names of the logged events, and what external services receive.
        std::string End(LevelState result) {
            TakeLog();
            state->SetState(result);
            t.sessions.FinalResult.Raise(data);
            return TakeLog();
        }

        LevelEventsTest& t;
        std::unique_ptr<GameboardFacade> board;
        std::shared_ptr<GivenLevel> info;
        std::shared_ptr<LevelPlayState> state;
        LevelSessionData data{t.id};
    };

    // "Name=value" of the latest event that has it.
    std::string LatestValue(const std::string& name) {
        const std::size_t start = text.rfind(" " + name + "=");
        return start == text.npos ? ""
                                  : text.substr(start + 1, text.find(' ', start + 1) - start - 1);
    }

    SteppedCalendar calendar;
    RunningTime time{*this};
    BoostersSystem boosters{inventory, time.unlimited};
    LevelSessionIdContainer id;
    ILevelSessionEvents sessions;
    LevelAttemptsEvents attempts{sessions};
    ProgressionInMemory progression;
    LevelSessionAnalyticsObservers observers{sessions};
    RecordingAnalytics levelAnalytics{AddLevelEvents};
    std::string text;
    const Connection logged =
        levelAnalytics.EventLogged.Connect([this](const analytics::Event& event) {
            AddToLog(event.Name);
            text += ToText(event) + " \n";
        });
    LevelAnalyticsConfig config{.LevelFailReplayFrequencyPercent = 1,
                                .MaxReplaysPerLevelPerSession = 2};
    std::shared_ptr<RewardPackage> present;
    std::optional<std::string> attemptsId;
    const LevelEventsSystem system{
        {levelAnalytics, *this, *this, observers, attempts, progression, *this, *this},
        *this,
        recordings,
        sessions};
};
}  // namespace

TEST_F(LevelEventsTest, AreLoggedInTheOrderOfTheVisit) {
    const struct {
        LevelState result;
        int progress;
        const char* heard;
    } cases[] = {
        {LevelState::Completed, 5,
         "levelCompleted level_completed7 powerPiecesActivated invalidBoardInput"},
        {LevelState::Completed, 21, "levelCompleted level_completed7 powerPiecesActivated"},
        {LevelState::Abandoned, 20, "levelAbandoned powerPiecesActivated invalidBoardInput"},
        {LevelState::Undetermined, 21, "powerPiecesActivated"},
    };
    for (const auto& [result, progress, heard] : cases) {
        progression.SetProgress(progress);
        TakeLog();
        Visit visit(*this, "RRG\n\ngoals = R*2");
        EXPECT_EQ(TakeLog(), "levelStarted mission_started");
        EXPECT_EQ(visit.End(result), heard);
    }
    EXPECT_EQ(LatestValue("LevelEvent"), "LevelEvent=levelUndetermined");
}

TEST_F(LevelEventsTest, TellTheGoalsAndHowFarTheyAre) {
    present = std::make_shared<RewardPackage>();
    present->gameItemsPackage.items = {{{"Inventory", "Coin"}, 100}, {{"", "Hat"}, 1}};
    Visit visit(*this, "RRRRRRRG\n\ngoals = R*8");
    EXPECT_EQ(LatestValue("LevelRewards"), "LevelRewards=Inventory.Coin:100,.Hat:1");
    EXPECT_EQ(LatestValue("LevelNumberReachedInMain"), "LevelNumberReachedInMain=41");
    EXPECT_EQ(LatestValue("LevelSessionContextGroup"), "LevelSessionContextGroup=main");
    Pieces& pieces = visit.board->GameBoard().Pieces();
    for (int x = 0; x < 7; ++x)
        pieces.CollectForGoal(*pieces.GetMainPieceAt({x, 0}, CellsFilter::AllCells));
    sessions.Continue.Raise(visit.data);
    EXPECT_EQ(LatestValue("GoalDistance"), "GoalDistance=12")
        << "12.5 is rounded to the even number";
    EXPECT_EQ(LatestValue("LevelGoalsLeft"),
              R"(LevelGoalsLeft=[{"id":"n","color":"Red","goalLeft":1,"goalHealthLeft":1}])");
    EXPECT_EQ(LatestValue("LevelGoalPiecesCollected"), "LevelGoalPiecesCollected=7");
    EXPECT_EQ(LatestValue("DynamicDifficultyAdjustmentExposure"),
              "DynamicDifficultyAdjustmentExposure=near");
    attemptsId = "often";
    visit.End(LevelState::Completed);
    EXPECT_NE(text.find("DynamicDifficultyAdjustmentExposure=often,near"), text.npos);
    EXPECT_NE(text.find("GoalDistance=0"), text.npos);
}

TEST_F(LevelEventsTest, MarkAllEventsUntilTheSessionEnds) {
    const auto log = [this] {
        text.clear();
        levelAnalytics.LogEvent(InvalidInputEvent());  // stands for any event
        return LatestValue("LevelSessionId");
    };
    EXPECT_EQ(log(), "");
    Visit visit(*this, "RRG\n\ngoals = R*2");
    EXPECT_EQ(log(), "LevelSessionId=" + id.LevelSessionId());
    sessions.SessionEnded.Raise(visit.data);
    EXPECT_EQ(log(), "");
    const Visit withoutLife(*this, "RRG\n\ngoals = R*2");
    sessions.LevelWillBeDestroyed.Raise();
    EXPECT_EQ(log(), "");
}

TEST_F(LevelEventsTest, SomeLostLevelsIncludeTheirRecording) {
    const auto lose = [this] {
        text.clear();
        Visit(*this, "RRG\n\ngoals = R*2").End(LevelState::Failed);
        return LatestValue("LevelRecording").starts_with("LevelRecording=CLR:");
    };
    config.LevelFailReplaysEnabled = false;
    EXPECT_FALSE(lose());
    config.LevelFailReplaysEnabled = true;
    for (const bool comes : {true, true, false}) EXPECT_EQ(lose(), comes);
}

TEST_F(LevelEventsTest, ObserversOnlyGetTheirKindOfLevel) {
    struct Observer : ILevelSessionAnalyticsObserver {
        bool IsObservingContext(const LevelPlayingContext& context) const override {
            return context.IsFlowContextAFullMatch("Main");
        }
        void ReceivedSessionEnded(const ILevelSessionData&) override { AddToLog("ended"); }
    } observer;
    for (int i = 0; i < 2; ++i) observers.Register(observer);
    LevelSessionData data(id);
    for (const auto& [context, heard] : {std::pair("Main", "ended ended"), {"Video", ""}}) {
        data.SetContext(LevelPlayingContext(context));
        sessions.SessionEnded.Raise(data);
        EXPECT_EQ(TakeLog(), heard);
    }
}
