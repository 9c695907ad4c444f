/*
 * Checks how a level's spawn weights shift to help the player, by number of attempts or by
 * progress towards the goals, and how the data behind this is read from text. AdjustedLevel puts
 * authored data into a difficulty facade, starts a small board with it and reads the adjusted
 * weight of each spawner. The tests compare these weights with the plain ones. The last two tests
 * need no board: they cover the fallback for unreadable data sets and the JSON form of curves.
 */
#include "board/AuthoredDifficulty.h"
#include "board/BoardFrom.h"
#include "board/goals/IGoalsTracker.h"
#include "board/matching/MovesTracker.h"
#include "board/spawning/AnimationCurveJson.h"
#include "board/spawning/BaseSpawnerSystem.h"
#include "board/spawning/DynamicDifficultyAdjustmentDatabase.h"
#include "board/spawning/DynamicDifficultyAdjustmentSystem.h"
#include "foundation/log/recorded_log.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {
struct AdjustedLevel {
    explicit AdjustedLevel(
        int attempts, AuthoredDifficulty data,
        std::vector<LevelGoal> goals = {{"n", 10, false, false, MatchColors::Red},
                                        {"n", 10, false, false, MatchColors::Blue},
                                        {"crate", 5}})
        : difficulty(MakeDifficulty(attempts)) {
        const BoardAssets& assets = GameAssets();
        difficulty->GetDataRetriever().Override(std::make_shared<AuthoredDifficulty>(data));
        const std::shared_ptr<LevelData> level = LevelFromPicture("RG").value();
        level->Edit<LevelBasicData>().moves = 10;
        level->Edit<LevelGoals>().goals = std::move(goals);
        // Tests find the weights by position in this list: 0 is the red piece with weight 2, 2 the
        // green one with weight 3, which isn't a goal. Spawners without a colour get no state at
        // all.
        for (const auto& [id, colour, weight] :
             {SpawnerOf{"n", MatchColors::Red, 2}, SpawnerOf{"n", MatchColors::Blue, 1},
              SpawnerOf{"n", MatchColors::Green, 3}, SpawnerOf{"crate"}, SpawnerOf{"h"},
              SpawnerOf{"n"}}) {
            Spawner& spawner = level->Edit<SpawningConfiguration>().spawners.emplace_back();
            spawner.pieceId = id;
            spawner.weight = weight;
            if (colour == MatchColors::None) continue;
            auto state = std::make_unique<ColorableState>();
            state->SetColors(colour);
            spawner.pieceStates.push_back(std::move(state));
        }
        board = RuntimeGameBoardFactory::CreateEngine(assets, 1, {}, difficulty.get(),
                                                      {.enableHintAndShuffleSystem = false});
        board->LoadBoard(level);
        board->Start();
    }

    std::vector<float> Weights() const {
        const auto& spawning = *board->GetSystem<BaseSpawnerSystem>();
        std::vector<float> weights;
        for (const Spawner& spawner : spawning.SpawningConfiguration().spawners)
            weights.push_back(spawning.AdjustedSpawnWeight(spawner));
        return weights;
    }

    // The board is given a plain pointer to this, so it's declared first and destroyed last.
    std::shared_ptr<IDynamicDifficultyAdjustmentFacade> difficulty;
    std::unique_ptr<GameBoard> board;
};

AuthoredDifficulty ByAttempts(int start, int cap, float addition) {
    AuthoredDifficulty data;
    data.attempts =
        std::make_shared<AttemptsSpawnData>(AuthoredDifficulty::ByAttempts(start, cap, addition));
    return data;
}

AuthoredDifficulty ByDistance(float addition) {
    AuthoredDifficulty data;
    data.distance =
        std::make_shared<GoalDistanceSpawnData>(AuthoredDifficulty::ByDistance(0, addition));
    return data;
}
}  // namespace

TEST(Difficulty, GoalPiecesGetLikelierWithEachAttempt) {
    // The factor is 1 plus the addition times the way from start to cap. Attempt 5 between 3 and 8
    // gives 1 + 0.5 * 2/5 = 1.2. Before the start nothing changes, and past the cap it stays at
    // 1.5. If start and cap are equal, reaching them gives the full addition, and an addition of
    // -2 ends at 0 instead of -1.
    const struct {
        int attempts, start, cap;
        float addition, factor;
    } cases[] = {
        {2, 3, 8, 0.5f, 1},    {3, 3, 8, 0.5f, 1},    {5, 3, 8, 0.5f, 1.2f},
        {20, 3, 8, 0.5f, 1.5}, {5, 5, 5, 0.5f, 1.5f}, {20, 3, 8, -2, 0},
    };
    for (const auto& [attempts, start, cap, addition, factor] : cases) {
        const auto weights = AdjustedLevel(attempts, ByAttempts(start, cap, addition)).Weights();
        // The red piece and the crate are scaled. The blue piece keeps its weight of 1 although it
        // has a goal too.
        const std::vector<float> expected{2 * factor, 1, 3, factor, 1, 1};
        for (std::size_t i = 0; i < weights.size(); ++i)
            EXPECT_FLOAT_EQ(weights[i], expected[i]) << attempts << " " << i;
    }
}

TEST(Difficulty, HelpsSlowPlayersUntilTheLastGoal) {
    const AdjustedLevel level(0, ByDistance(1));
    MovesTracker& moves = level.board->MovesTracker();
    EXPECT_FLOAT_EQ(level.Weights()[0], 2);
    // Four of ten moves are gone and nothing has been collected, so the player is 0.4 behind. With
    // an addition of 1, the red weight becomes 2 * 1.4 = 2.8.
    moves.AddMoves(-4);
    EXPECT_FLOAT_EQ(level.Weights()[0], 2.8f);
    EXPECT_FLOAT_EQ(level.Weights()[2], 3);
    level.board->GetSystem<IGoalsTracker>()->AllGoalsWasCompleted.Raise();
    EXPECT_FLOAT_EQ(level.Weights()[0], 2);
}

TEST(Difficulty, HasNothingToMeasureWithoutGoalsOrMoves) {
    const AdjustedLevel level(0, ByDistance(1), {});
    level.board->MovesTracker().AddMoves(-4);
    // Without goals there is no total to measure progress against. A division by zero would show
    // up here as a weight that is infinite or not a number.
    for (const float weight : level.Weights()) EXPECT_TRUE(std::isfinite(weight));
    EXPECT_FLOAT_EQ(level.Weights()[2], 3);
}

// ---------------------------------------------------------------- data
TEST(Difficulty, DataSetsComeFromTheirTextIfItCanBeRead) {
    RecordedLog log;
    AttemptsSpawnDataSet set;
    set.authored = AuthoredDifficulty::ByAttempts(3, 8, 0.5f);
    set.OnMembersRead();
    EXPECT_EQ(set.ConvertFromJson().id, "gentle");
    EXPECT_EQ(log.Take(), "");
    // Text that breaks off halfway must not lose the data set: the authored values are used
    // instead, and the log names the set concerned.
    set.jsonString = "{\"id\":";
    set.OnMembersRead();
    EXPECT_EQ(set.ConvertFromJson().capAtAttempt, 8);
    EXPECT_NE(log.Take().find("\"gentle\""), std::string::npos);
    AttemptsSpawnData patched = set.authored;
    patched.id = "patched";
    set.jsonString = patched.ConvertToJson();

    DynamicDifficultyAdjustmentDatabase database;
    database.attemptsSpawnDataSets = {set};
    // A set is found by its authored id, even if its text carries another one. Hence "gentle"
    // returns the patched data, while "patched" finds nothing.
    EXPECT_EQ(database.FindAttemptsSpawnDataWithId("gentle")->Id(), "patched");
    EXPECT_EQ(database.FindAttemptsSpawnDataWithId("patched"), nullptr);
    EXPECT_EQ(database.FindGoalDistanceSpawnDataWithId("gentle"), nullptr);
}

TEST(Curves, AreStoredAsJson) {
    using namespace AnimationCurveJsonConverter;
    const Curve ramp = Curve::Linear(0, 0, 1, 1);
    EXPECT_EQ(ConvertToJson(ramp),
              "{\"keyframes\":[{\"t\":0,\"v\":0,\"it\":1,\"ot\":1},{\"t\":1,\"v\":1,\"it\":1,"
              "\"ot\":1}]}");
    // Two keyframes share the time 0, so their order decides what the curve does there and has to
    // survive the round trip.
    const Curve jump({{0, 1}, {0, 2}, {1, 3}});
    EXPECT_EQ(ConvertToAnimationCurve(ConvertToJson(jump)), jump);
    for (const char* const text : {"", "{}", "no", "{\"keyframes\":3}"})
        EXPECT_TRUE(ConvertToAnimationCurve(text).Empty()) << text;
}
