#include "GivenLevel.h"
#include "ProgressionInMemory.h"
#include "board/level/LevelData.h"
#include "board/level/LevelDocuments.h"
#include "foundation/log/recorded_log.h"
#include "level/databases/LevelAssetDatabasesSync.h"
#include "level/databases/TestMainLevels.h"
#include "level/next/AttemptComposites.h"
#include "level/next/IEndOfContentLevels.h"
#include "level/next/NextAvailableLevel.h"
#include "level/next/PlayFlowProgressionWriter.h"
#include "mainflow/IMainFlowEvents.h"
#include "minigames/nightmares/GivenDreams.h"
#include "social/tournaments/endofcontent/ILumoraEocTournamentState.h"
#include "story/episodes/IEndOfStory.h"

#include <gtest/gtest.h>

namespace {
// Parts of the game that the next level depends on.
struct World : IEndOfContentLevels,
               IEndOfContentLevelsPersistenceWriter,
               IEnoughStoryCurrencyReader,
               ILumoraEocTournamentState {
    std::optional<EndOfContentLevelDTO> GetNext() override { return next; }
    void SetNextLevelToPlayIndex(int) override {}
    void SetMainLevelDatabaseReachedIndex(int) override {}
    bool HasEnoughStoryCurrency() const override { return storyIsOver; }
    bool IsFeatureActive() const override { return tournament; }
    std::string TournamentFlowIdentifier() const override { return "EocAttemptsTournament"; }
    bool IsRunningDuringContext(const LevelPlayingContext&) const override { return tournament; }

    std::optional<EndOfContentLevelDTO> next =
        EndOfContentLevelDTO{std::make_shared<LevelAsset>("a", "{"), 3, nullptr,
                             LevelType::TimedGoals, LevelDifficulty::Hard};
    bool storyIsOver = false, tournament = false;
};

struct NextLevel : testing::Test {
    NextLevel() { RegisterLevelDocuments(); }
    World world;
    GivenDreams dreams;
    IVideoMatchLevelsEvents dreamEvents;
    ProgressionInMemory progression;
    TestMainLevels database{"....."};
    IMainFlowEvents mainFlow;
    ILevelAssetDatabaseBundleLoader loader;
    CompositeLevelInfoFetcher fetcher;
    NextAvailableLevel next{progression, world,       database, world,    world,  dreams,
                            dreams,      dreamEvents, world,    mainFlow, loader, fetcher};
};
}  // namespace

TEST_F(NextLevel, IsKnownWithoutReadingIt) {
    progression.SetProgress(41);
    RecordedLog log;
    const auto info = fetcher.GetInfoForCurrentAvailableLevel();
    EXPECT_EQ(info->Context().GetFullContextKey(), "main.timedgoals.hard");
    EXPECT_EQ(info->LumoraLevel().LevelNumber(), 42);
    EXPECT_EQ(info->LumoraLevel().LevelIndex(), 3);
    EXPECT_EQ(info->LevelAssetProxy()->Index(), 3);
    EXPECT_EQ(info->DatabaseInfo().levelAssetDatabaseId, "main");
    EXPECT_EQ(log.Take(), "");
    EXPECT_FALSE(info->LumoraLevel().LevelAsset());  // its file is broken
    EXPECT_FALSE(info->LumoraLevel().ShouldPlayTutorial());
    EXPECT_NE(log.Take(), "");
}

TEST_F(NextLevel, BelongsToAPlayFlow) {
    const struct {
        bool storyIsOver, tournament, video, videoIsLoaded;
        const char *context, *secondary;
    } cases[] = {
        {false, false, false, false, "main.timedgoals.hard", "any"},
        {false, true, false, false, "main.timedgoals.hard", "eocattemptstournament"},
        {true, false, true, false, "mainendofcontent.timedgoals.hard", "any"},
        {true, true, false, true, "eocattemptstournament.timedgoals.hard", "any"},
        {true, true, true, true, "videomatchlevel.normal.veryhard", "any"},
    };
    for (const auto& one : cases) {
        world.storyIsOver = one.storyIsOver;
        world.tournament = one.tournament;
        dreams.isDue = one.video;
        dreams.isLoaded = one.videoIsLoaded;
        next.UpdateContext();
        const auto info = next.GetInfoForCurrentAvailableLevel();
        EXPECT_EQ(info->Context().GetFullContextKey(), one.context);
        EXPECT_EQ(info->SecondaryContext().FlowContext(), one.secondary);
        EXPECT_EQ(info->LevelAssetProxy() == nullptr, one.video && one.videoIsLoaded);
    }
}

TEST_F(NextLevel, StaysUntilSomethingChangesIt) {
    const Event<>* const changes[] = {&progression.ProgressChanged,
                                      &world.TournamentStateChanged,
                                      &dreamEvents.VideoMatchLevelWasFinished,
                                      &world.SyncedWithMainProgression,
                                      &mainFlow.MainFlowStarted,
                                      &mainFlow.MainFlowResumed,
                                      &world.OnSetNextLevelToPlayIndex};
    std::string told;
    const Connection heard = next.ContextChanged.Connect(
        [&](const LevelPlayingContext& context) { told += context.Difficulty() + " "; });
    auto last = next.GetInfoForCurrentAvailableLevel();
    const auto isNew = [&] {
        return std::exchange(last, next.GetInfoForCurrentAvailableLevel()) != last;
    };
    EXPECT_FALSE(isNew());
    for (const Event<>* const change : changes) {
        change->Raise();
        EXPECT_TRUE(isNew());
    }
    loader.ReceivedNewBundle.Raise("main");
    EXPECT_TRUE(isNew());
    EXPECT_EQ(told, "hard hard hard hard hard hard hard hard ");
}

TEST_F(NextLevel, MayNotExist) {
    world.next = {};
    RecordedLog log;
    EXPECT_FALSE(fetcher.GetInfoForCurrentAvailableLevel());
    EXPECT_NE(log.Take(), "");
    EXPECT_EQ(next.GetContextForNextAvailableLevel().GetFullContextKey(), "any.any.any");
    EXPECT_THROW(CompositeLevelInfoFetcher().GetInfoForCurrentAvailableLevel(), std::logic_error);
}

TEST(MainProgress, IsTheFurthestMainLevelThatWasWon) {
    ProgressionInMemory progression;
    CompositeLevelAttemptProgressionWriter writers;
    const PlayFlowProgressionWriter writer(progression, writers);
    const struct {
        const char* flow;
        int number, before, after;
    } cases[] = {{"Main", 1, 0, 1},
                 {"VideoMatchLevel", 0, 1, 1},
                 {"MainEndOfContent", 2, 1, 2},
                 {"EocAttemptsTournament", 3, 2, 3},
                 {"Main", 10, 10, 10},  // merged while it was being played
                 {"Main", 10, 14, 14}};
    for (const auto& [flow, number, before, after] : cases) {
        progression.SetProgress(before);
        writers.ChangeProgressionOnLevelCompleted(GivenLevel(flow, number));
        EXPECT_EQ(progression.GetProgress(), after) << flow << " " << number;
    }
}
