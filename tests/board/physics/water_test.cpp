// Boards with water, without a view.
#include "board/ElementTest.h"
#include "board/elements/ILevelRegionSystem.h"
#include "board/level/LevelRegions.h"
#include "board/level/PhysicsLevelFeatureData.h"
#include "board/physics/CollectWaterGoalLogic.h"
#include "board/physics/PhysicsSettings.h"
#include "board/physics/PhysicsSystem.h"
#include "board/physics/WaterRegionsControl.h"
#include "board/play/BoardReport.h"

#include <cmath>
#include <gtest/gtest.h>

namespace {
PhysicsSystem& PhysicsOf(const Board& board) { return *board->GetSystem<PhysicsSystem>(); }
WaterSimulation& WaterOf(const Board& board) { return *PhysicsOf(board).WaterSimulation(); }

void Ticks(const Board& board, int ticks) {
    for (; ticks > 0; --ticks) TickOnce(board);
}

int DropsIn(const Board& board, Coord at) {
    int count = 0;
    for (const auto& drop : WaterOf(board).Drops()) count += drop->currentCell == at;
    return count;
}

// The board has a goal that is never reached.
Board BoardWithOpenGoal(std::initializer_list<std::string_view> lines, BoardOptions options = {}) {
    if (options.goals.empty()) options.goals = {{.pieceId = "stone", .pieceGoal = 9}};
    return Quiet(lines, options);
}
}  // namespace

TEST(Water, BoardsWithoutWaterRunNoPhysics) {
    const Board board = BoardWithOpenGoal({"RG", "GR"});
    EXPECT_FALSE(PhysicsOf(board).IsActive());
    const auto water = PhysicsOf(board).CalculateWaterStats();
    EXPECT_EQ(std::tuple(water.current, water.maxPossible, water.collected), std::tuple(0, 1, 0));
    EXPECT_TRUE(PhysicsOf(board).CanCellBeUsedForGravity(board->Cells().GetAll({0, 0})));
}

TEST(Water, WaterPiecesBecomeDrops) {
    const Board board = BoardWithOpenGoal({"#1#", "#.#", "#.#", "", "1 = water"});
    EXPECT_EQ(PictureOf(board), "#.#\n#.#\n#.#");
    EXPECT_EQ(WaterOf(board).CurrentWaterCount(), 20);
    ExpectToSettle(board);
    EXPECT_EQ(DropsIn(board, {1, 0}) + DropsIn(board, {1, 1}), 20);
    EXPECT_GT(DropsIn(board, {1, 0}), 8);
    for (const auto& drop : WaterOf(board).Drops()) {
        EXPECT_GT(drop->Position().y, -0.5f);
        EXPECT_LT(std::abs(drop->Position().x - 1), 0.5f);
    }
}

TEST(Water, FlowsIntoClearedCells) {
    const Board board = BoardWithOpenGoal({"1.", "SS", "..", "", "1 = water", "S = stone"});
    ExpectToSettle(board);
    EXPECT_EQ(DropsIn(board, {0, 0}) + DropsIn(board, {1, 0}), 0);
    board->Pieces().Remove(board.At(0, 1));
    ExpectToSettle(board);
    EXPECT_GT(DropsIn(board, {0, 0}) + DropsIn(board, {1, 0}), 10);
}

TEST(Water, OnlyDeepWaterCarriesPieces) {
    const Board full = BoardWithOpenGoal({"R", "1", ".", "", "1 = water"});
    EXPECT_EQ(Settled(full), "R\n.\n.");
    const Board shallow = BoardWithOpenGoal({"Rt", ".#", "..", "", "t = tap", "flow = Water 0"});
    for (const float x : {0.f, 0.8f, 1.2f}) WaterOf(shallow).ForceSpawnWater({x, 0});
    EXPECT_EQ(Settled(shallow).substr(0, 8), ".1\n.#\nR.");
    EXPECT_EQ(DropsIn(shallow, {1, 0}), 3);
}

TEST(Water, TapsGiveTheLevelsAmount) {
    const Board board =
        BoardWithOpenGoal({"t.", "..", "..", "..", "", "t = tap", "flow = Water 30"});
    Ticks(board, 25);
    EXPECT_EQ(WaterOf(board).CurrentWaterCount(), 0);  // the tap warms up first
    PhysicsOf(board).waterSpawningPaused.Set(true);
    Ticks(board, 25);
    EXPECT_EQ(WaterOf(board).CurrentWaterCount(), 0);
    PhysicsOf(board).waterSpawningPaused.Set(false);
    ExpectToSettle(board);
    EXPECT_EQ(WaterOf(board).CurrentWaterCount(), 30);
    EXPECT_EQ(WaterOf(board).MaxPossibleWaterCount(), 30);
}

// The tap lets nothing out until the piece has left the tap's cell, so there is no water in the
// way.
TEST(Water, APieceUnderATapFallsAtOnce) {
    const Board board = BoardWithOpenGoal({"1", "R", "", "1 = G + tap", "flow = Water 30"});
    Ticks(board, 1);
    board->Pieces().Remove(board.At(0, 0));
    Ticks(board, 25);
    EXPECT_EQ(PictureOf(board).substr(0, 3), "1\nG");
}

TEST(Water, PiecesUnderATapCanBeTapped) {
    const Board board = BoardWithOpenGoal({"1.", "", "1 = b + tap"});
    EXPECT_TRUE(board->Input().CanTap({0, 0}));
}

TEST(Water, DrainsCollectForTheGoal) {
    const Board board = Quiet({"1.", "..", "d.", "", "1 = water", "d = drain", "goals = water*50"});
    const IGoalData& goal = *board->GetSystem<IGoalsTracker>()->CollectGoals()[0];
    EXPECT_EQ(goal.GoalAmountLeft(), 10);
    ExpectToSettle(board);
    EXPECT_TRUE(goal.IsGoalComplete());
    // The rest is collected when the goal is reached.
    EXPECT_EQ(WaterOf(board).CollectedWater(), 20);
    EXPECT_EQ(WaterOf(board).CurrentWaterCount(), 0);
}

TEST(Water, SharesAreRoundedToTheEvenNumber) {
    EXPECT_EQ(PercentOf(25, 50), 12);
    EXPECT_EQ(PercentOf(27, 50), 14);
    EXPECT_EQ(PercentOf(400, 60), 240);
}

TEST(Water, BlockedPipesKeepTheirWater) {
    const Board board =
        BoardWithOpenGoal({"1", ".", "p", "R", ".", "", "1 = water", "p = pipe", "R = stone"});
    ExpectToSettle(board);
    EXPECT_EQ(WaterOf(board).Pipes().GetStoredWater({0, 2}), 20);
    EXPECT_EQ(WaterOf(board).CurrentWaterCount(), 0);
    board->Pieces().Remove(board.At(0, 1));
    ExpectToSettle(board);
    EXPECT_EQ(WaterOf(board).Pipes().GetStoredWater({0, 2}), 0);
    EXPECT_EQ(WaterOf(board).CurrentWaterCount(), 20);
}

TEST(Water, APipeAtTheEdgeOfTheBoardCollects) {
    const Board board = BoardWithOpenGoal({"1", "p", "", "1 = water", "p = pipe"});
    ExpectToSettle(board);
    EXPECT_EQ(WaterOf(board).CollectedWater(), 20);
}

TEST(Water, FlowsThroughPortals) {
    const Board board = BoardWithOpenGoal(
        {"1#.", "s#d", "", "1 = water", "s = [CTPTL, CTBG]", "d = [CTPTL{\"t\":1}]"});
    ExpectToSettle(board);
    EXPECT_GT(DropsIn(board, {2, 0}) + DropsIn(board, {2, 1}), 5);
}

// Each drop in the pipe waits for the next region, but counts for this one.
TEST(Water, RegionsOpenWhenTheirShareIsReached) {
    const Board board =
        BoardWithOpenGoal({"1", "p", ".", "R", "", "1 = water", "p = pipe", "R = stone",
                           "regions = 0 2 0 3, 0 0 0 1"},
                          {.edit = [](LevelData& level) {
                              level.Edit<PhysicsLevelFeatureData>().waterRegionProgressGoals = {80};
                          }});
    Ticks(board, 1);
    EXPECT_EQ(PhysicsOf(board).WaterRegionsControl()->WaterLeftToProgressRegion() +
                  WaterOf(board).Pipes().RegionBlockedStoredWater(),
              16);
    ExpectToSettle(board);
    Ticks(board, 100);
    EXPECT_EQ(board->GetSystem<ILevelRegionSystem>()->CurrentRegionIndex(), 1);
    EXPECT_GT(WaterOf(board).CurrentWaterCount(), 0);  // the pipe has let it out below
}

TEST(Water, WaterInLaterRegionsIsNotSimulatedYet) {
    const Board board =
        BoardWithOpenGoal({"1", ".", "", "1 = water", "regions = 0 0 0 0, 0 1 0 1"});
    EXPECT_FALSE(PhysicsOf(board).IsActive());
}

TEST(Water, HitsPushWaterAway) {
    const Board board =
        BoardWithOpenGoal({".....", "..R..", "", "flow = Water 0", "R = drain + R"});
    WaterParticle &near = WaterOf(board).ForceSpawnWater({1, 0}),
                  &far = WaterOf(board).ForceSpawnWater({4, 0});
    Attack(board, {2, 0});
    Ticks(board, 2);
    EXPECT_LT(near.Body().Velocity().x, -1);
    EXPECT_NEAR(far.Body().Velocity().x, 0, 1e-4f);
}

TEST(Water, PushersMoveWaterAside) {
    const Board board = BoardWithOpenGoal({"1.....", "", "1 = water [CTPP]"});
    ExpectToSettle(board);
    EXPECT_LE(DropsIn(board, {0, 0}), 1);  // three or four without the pusher
}

TEST(Water, SeekersTargetPiecesThatBlockWater) {
    const Board board = BoardWithOpenGoal({"R.G", "BYp", "", "Y = drain + Y", "p = pipe"});
    for (const Vector2 place : {Vector2{0.8f, 0.8f}, {1.2f, 0.8f}, {0.8f, 1.2f}, {1.2f, 1.2f}})
        WaterOf(board).ForceSpawnWater(place);
    ExpectToSettle(board);
    const std::string values = BoardReport::Targets(board, "");
    for (const std::string_view value :
         {"n:R at 0 1: 20 = Water 20", "n:B at 0 0: 0", "n:Y at 1 0: 120 = Water 120",
          "n:G at 2 1: 60 = Water 60"})
        EXPECT_NE(values.find(value), std::string::npos) << value << " in\n" << values;
}

// If water never came to rest, hundreds of drops would tremble for ever, and every frame would have
// to be redrawn.
TEST(Water, RestsUntilThePiecesBelowAreRemoved) {
    const Board board =
        BoardWithOpenGoal({"wwww", "wwww", "SSSS", "....", "", "w = water", "S = stone"});
    Ticks(board, 200);
    const std::string resting = WaterOf(board).Digest();
    Ticks(board, 100);
    EXPECT_EQ(WaterOf(board).Digest(), resting);
    board->Pieces().Remove(board.At(3, 1));
    Ticks(board, 150);
    EXPECT_GT(DropsIn(board, {0, 0}) + DropsIn(board, {1, 0}), 5);
}

// The water flows in circles through a portal.
TEST(Water, EndlessFlowLetsTheBoardSettle) {
    const Board board =
        BoardWithOpenGoal({"d", ".", "s", "", "d = water [CTPTL{\"t\":1}]", "s = [CTPTL, CTBG]"});
    ExpectToSettle(board);
}

// ---------------------------------------------------------------- how much water stops a piece
TEST(WaterGrid, LittleWaterGivesWayAndMuchDoesNot) {
    PhysicsThemeSetup setup;
    physics::World world;
    const Board board = BoardWithOpenGoal({"...", "...", "..."});
    PhysicsCells walls(world, board->Cells(), setup);
    walls.RebuildCells();
    WaterCells grid(walls, setup);
    const auto tick = [&](int drops, bool fast) {
        grid.StartCounting();
        for (int i = 0; i < drops; ++i) grid.CountParticle({1, 1}, fast);
        grid.UpdateResistances();
    };
    tick(1, true);
    EXPECT_NEAR(grid.WaterResistance({1, 1}), 1 - 1.625f * 0.02f, 1e-5f);
    tick(4, false);
    EXPECT_NEAR(grid.WaterResistance({1, 1}), 1 - 2.125f * 0.02f, 1e-5f);
    EXPECT_TRUE(grid.HasNeighbourWater({0, 1}) && grid.HasNeighbourWater({2, 1}) &&
                grid.HasNeighbourWater({1, 0}));
    EXPECT_FALSE(grid.HasNeighbourWater({1, 2}));
    tick(3, false);
    EXPECT_FALSE(grid.HasNeighbourWater({0, 1}));
    for (int i = 0; i < 100; ++i) tick(3, false);
    EXPECT_EQ(grid.WaterResistance({1, 1}), 0);
    EXPECT_TRUE(grid.HasEnoughWaterToBlockPieces({1, 1}));  // it has nowhere to go
    grid.CountParticle({0, 0}, false);
    EXPECT_FALSE(grid.HasEnoughWaterToBlockPieces({1, 1}));
    tick(5, false);
    EXPECT_EQ(grid.WaterResistance({1, 1}), 1);

    setup.enablePiecesCrushingWater = false;
    tick(1, false);
    EXPECT_EQ(grid.WaterResistance({1, 1}), 1) << "water doesn't give way now";
    tick(0, false);
    EXPECT_FALSE(grid.HasEnoughWaterToBlockPieces({1, 1})) << "there is no water left";
    grid.StartCounting();
    grid.Hold({1, 1});
    grid.UpdateResistances();
    EXPECT_TRUE(grid.HasEnoughWaterToBlockPieces({1, 1})) << "a tap is about to let water in";
}

TEST(WaterGrid, MakesWayToTheNearestWaterThatIsNotHigher) {
    PhysicsThemeSetup setup;
    physics::World world;
    const Board board = BoardWithOpenGoal({"....", "....", "...."});
    PhysicsCells walls(world, board->Cells(), setup);
    walls.RebuildCells();
    WaterCells grid(walls, setup);
    Coord target;
    grid.CountParticle({1, 2}, false);
    EXPECT_FALSE(grid.FindDisplacementTarget({1, 1}, target));
    setup.allowUpwardsDisplacement = true;
    grid.StartCounting();
    grid.CountParticle({1, 2}, false);
    EXPECT_TRUE(grid.FindDisplacementTarget({1, 1}, target));
    EXPECT_EQ(target, (Coord{1, 2}));
    grid.CountParticle({3, 0}, false);
    grid.CountParticle({0, 0}, false);
    EXPECT_TRUE(grid.FindDisplacementTarget({1, 1}, target));
    EXPECT_EQ(target, (Coord{0, 0}));
}
