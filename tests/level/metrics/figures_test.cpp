#include "board/GameFrom.h"
#include "economy/times/RunningTime.h"
#include "foundation/records/type_name.h"
#include "level/metrics/DataCollectors.h"
#include "level/metrics/LevelAttemptsEvents.h"
#include "level/metrics/LevelMetrics.h"
#include "level/next/GivenLevel.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelPlayState.h"
#include "level/session/LevelSessionData.h"
#include "level/session/PreAttemptData.h"
#include "level/start/AddBoostersData.h"
#include "level/start/BoostersSystem.h"

#include <gtest/gtest.h>

namespace {
struct FiguresTest : testing::Test, TestGames, OwnedItems {
    std::unique_ptr<GameboardFacade> Start(std::string_view picture) {
        return access.Start({.level = LevelFromPicture(picture).value()});
    }
    void BeginAttempt(IGameboardFacade& board) {
        const LevelSessionIdContainer id;
        LevelSessionData session(id);
        session.AddCustomData<GameboardGetter>(
            std::make_shared<GameboardGetter>(GameboardGetter{board}));
        sessions.AttemptStarted.Raise(session);
    }
    // Begins a new attempt and plays one move.
    void Play(std::string_view picture, const SwapInputInfo& move) {
        HeadlessGame game(Start(picture));
        BeginAttempt(game.Facade());
        const auto played = game.Play(move);
        ASSERT_TRUE(played) << played.error();
        EXPECT_TRUE(game.Settle());
    }

    SteppedCalendar calendar;
    RunningTime time{*this};
    BoostersSystem boosters{inventory, time.unlimited};
    ILevelSessionEvents sessions;
    LevelAttemptsEvents events{sessions};
};
}  // namespace

TEST_F(FiguresTest, MovesAreCountedOnceEach) {
    const auto board = Start("R1\n\n1 = crate\ngoals = crate");
    const GivenLevel level("Main", 3);
    LevelPlayState state(*board, level, level.context);
    std::string left;
    const Connection changed =
        state.MovesChanged.Connect([&](int moves) { left += std::to_string(moves) + " "; });
    for (const int moves : {5, -1, -2}) state.AddMoves(moves);
    EXPECT_EQ(left, "105 104 102 ");
    EXPECT_EQ(state.MovesLeft(), 102);
    EXPECT_EQ(state.MovesUsed(), 2) << "two at once count as one";
    EXPECT_EQ(state.State(), LevelState::Undetermined);
    EXPECT_EQ(state.GetBoardState(), BoardState::Running);
    EXPECT_NE(state.StatsTrackingSystem(), nullptr);
}

TEST_F(FiguresTest, GoalsAreComparedWithTheStart) {
    const auto board = Start("RR1\n\n1 = crate\ngoals = crate + R*5");
    const LevelMetrics metrics(*board, inventory, boosters.boosters);
    Pieces& pieces = board->GameBoard().Pieces();
    for (const int x : {0, 1})
        pieces.CollectForGoal(*pieces.GetMainPieceAt({x, 0}, CellsFilter::AllCells));
    EXPECT_EQ(metrics.TotalGoalPieces(), 6);
    EXPECT_EQ(metrics.TotalGoalPiecesLeft(), 4);
    EXPECT_EQ(metrics.GoalPiecesCollected(), 2);
    const IGoalData& red = *metrics.InitialGoals().at(1);
    EXPECT_EQ(red.Colors(), MatchColors::Red);
    EXPECT_EQ(red.GoalAmountLeft(), 5);
    EXPECT_EQ(metrics.GetGoalsLeft().at(1)->GoalAmountLeft(), 3);
}

TEST_F(FiguresTest, BoostersAndMovesAreCountedByTheirSource) {
    const auto board = Start("R\n");
    LevelMetrics metrics(*board, inventory, boosters.boosters);
    PreAttemptData before;
    AddBoostersData added;
    added.AddPregameBoosters("BoosterBomb", 2);
    added.AddAdBoosters("BoosterRocket", 1);
    before.AddData(added);
    before.AddData(AddMovesData{3});
    for (int i = 0; i < 2; ++i) metrics.AddPreAttemptData(before);  // the second adds nothing
    metrics.OnContinueUsed(5);
    metrics.AddedContinueMovesFromAds(5);
    EXPECT_EQ(metrics.PreGameBoostersUsed(), 2);
    EXPECT_EQ(metrics.AdBoostersAdded(), 1);
    EXPECT_EQ(metrics.Continues(), 1);
    EXPECT_EQ(metrics.MovesAddedByContinue(), 5);
    EXPECT_EQ(metrics.ContinuesFromAds(), 1);
    EXPECT_EQ(metrics.MovesAddedFromWatchingAds(), 8);

    for (const char* const item : {"BoosterClearSingle", "BoosterBomb", "Coin"}) {
        inventory.Add(item, 5, "Shop");
        inventory.Consume(item, 2, "Level");
        inventory.Consume(item, 1, "Level");
    }
    EXPECT_EQ(metrics.IngameBoostersUsed(), 2) << "each use counts once, whatever the amount";
}

TEST_F(FiguresTest, PowerPiecesAreCountedForEachAttempt) {
    const PowerPiecesDataCollector made(events);
    Play("RRGR\nGBRB\n\ngoals = stone", {{2, 0}, {2, 1}});
    EXPECT_EQ(made.GetPowerPiecesFromNormalMerge(PowerPieceType::Rocket), 1);
    EXPECT_EQ(made.GetTotalCountOfCombos(), 0);
    Play("vh\n\ngoals = stone", {{0, 0}, {1, 0}});
    EXPECT_EQ(made.GetPowerPiecesFromNormalMerge(PowerPieceType::Rocket), 0);
    EXPECT_EQ(made.GetPowerPieceCombos(PowerPieceComboType::Rocket2Rocket), 1);
    events.PowerPieceComboTriggered.Raise(PowerPieceComboType::Invalid);
    EXPECT_EQ(made.GetUniqueCombos(), 2);
    EXPECT_EQ(made.GetTotalCountOfPiecesMergedAndCombos(), 2);
}

TEST(PowerPieceTypes, FollowFromThePiecesInAnyOrder) {
    using namespace PieceTypeConverterUtility;
    const std::pair<const char*, const char*> cases[] = {
        {"mh", "Magic2Rocket"},  {"ms", "Magic2Seeker"},  {"mb", "Magic2Bomb"},
        {"mm", "Magic2Magic"},   {"bv", "Bomb2Rocket"},   {"bs", "Bomb2Seeker"},
        {"bb", "Bomb2Bomb"},     {"sv", "Seeker2Rocket"}, {"ss", "Seeker2Seeker"},
        {"hv", "Rocket2Rocket"}, {"bn", "Invalid"},       {"nn", "Invalid"}};
    for (const auto& [pair, combo] : cases) {
        const std::string a(1, pair[0]), b(1, pair[1]);
        EXPECT_EQ(NameOfChoice(ConvertToPowerPieceComboType(a, b)), combo);
        EXPECT_EQ(NameOfChoice(ConvertToPowerPieceComboType(b, a)), combo);
    }
}

TEST_F(FiguresTest, InvalidInputIsCountedByPieceType) {
    const InputDataCollector input(events);
    const auto board = Start("RRGh.\n");
    BeginAttempt(*board);
    for (const int x : {0, 3, 4}) board->BoardInput().InvalidTap.Raise({x, 0});
    for (const int x : {1, 2, 3, 4}) board->BoardInput().InvalidSwap.Raise({{x - 1, 0}, {x, 0}});
    const InputDataCollector::Counts& counts = input.Get();
    EXPECT_EQ(counts.invalidTapsNormalPieces, 1);
    EXPECT_EQ(counts.invalidTapsOtherPieces, 1);
    EXPECT_EQ(counts.invalidSwapsNormalSameColor, 1);
    EXPECT_EQ(counts.invalidSwapsNormalDifferentColor, 1);
    EXPECT_EQ(counts.invalidSwapsIncludingOtherPieces, 1);
    BeginAttempt(*board);
    EXPECT_EQ(counts.invalidTapsNormalPieces, 0);
}
