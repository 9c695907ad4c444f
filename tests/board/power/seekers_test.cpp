#include "board/PowerTest.h"
#include "board/attacks/Health.h"
#include "board/gravity/Gravity.h"
#include "board/power/PowerPieceStates.h"
#include "board/seekers/SeekerLiftOffTimes.h"
#include "board/seekers/SeekerSettings.h"
#include "board/seekers/SeekerSystem.h"
#include "board/systems/BoardTime.h"
#include "foundation/time/clock.h"

namespace {
SeekerSystem& SeekersOf(const Board& board) { return *board->GetSystem<SeekerSystem>(); }

// Launches a seeker that lifts off at once.
Piece& Launch(const Board& board, Coord from, SeekerAttack onAttack) {
    Piece& piece = board->Pieces().InstantiatePiece("s");
    const auto state =
        piece.Busyness().Set(std::make_shared<SeekerPropellerMovementState>(from, false));
    const SeekerSystem& seekers = SeekersOf(board);
    board->RunLogic(seekers.SeekerPropellerMovementRunner().Run(
        {&piece, state, std::move(onAttack), std::make_shared<PieceLocks>(),
         std::make_shared<DistanceBasedLiftOffTimeGetter>(seekers.SeekerSettings(), state, 0)}));
    return piece;
}
}  // namespace

TEST(Seekers, HitTheirNeighboursAndThenTheirTarget) {
    const Strike strike = Tap(BoardFrom({"1.....", "..R...", ".GsB..", "", "1 = crate"}), {2, 0});
    EXPECT_EQ(strike.order, "c.....\n..a...\n.aba..");
    EXPECT_EQ(strike.picture, "1.....\n......\n......\n\n1 = crate*1");
    EXPECT_EQ(strike.ticks, (std::vector{18, 19, 63}));
}

TEST(Seekers, MadeByAMagicLiftOffAtOnce) {
    const Board board = BoardFrom({"1.....", "..R...", ".GsB..", "", "1 = crate"});
    board.At(2, 0).States().AddState<SpawnedByMagicState>();
    EXPECT_EQ(Tap(board, {2, 0}).order, "b.....\n......\n..a...");
}

TEST(Seekers, HitATargetThatHangsOverAHole) {
    const Board board =
        BoardFrom({"R#....", "G#...s"}, {.goals = {{"n", 1, false, false, MatchColors::Red}}});
    Piece &target = board.At(0, 1), &ground = board.At(0, 0);
    const Strike strike = StrikeBy(board, [&] {
        board.At(5, 0).Die();
        while (!target.IsBusy()) TickOnce(board);
        board->Pieces().Remove(ground);
    });
    EXPECT_EQ(strike.picture, ".#....\n.#....");
}

TEST(Seekers, StrikeNoFallingPiece) {
    const Board board = BoardFrom({"..1", "", "1 = crate"}, {.params = {.enableGravity = false}});
    bool hasLanded = false;
    Launch(board, {0, 0}, [&](Coord, Piece&, PieceLocks&) { hasLanded = true; });
    PieceBusyness& busyness = board.At(2, 0).Busyness();
    busyness.Set(std::make_shared<GravityBusyState>());
    for (int ticks = 0; ticks < 100; ++ticks) TickOnce(board);
    EXPECT_FALSE(hasLanded);
    busyness.Clear<GravityBusyState>();
    TickOnce(board);
    EXPECT_TRUE(hasLanded);
}

TEST(Seekers, LaunchInPairsInDoubleMode) {
    const Board board = BoardFrom({"1....1", "..s...", "", "1 = glass"});
    SeekersOf(board).doubleSeekersEnabled = true;
    const Strike strike = Tap(board, {2, 0});
    EXPECT_EQ(strike.picture, "......\n......");
}

TEST(Seekers, LandOnAnyCellFromAnyOther) {
    const float usualStep = frameClock.fixedStep;
    for (const float step : {0.001f, usualStep, 0.1f}) {
        frameClock.fixedStep = step;
        for (const Coord target : {Coord{0, 0}, {5, 0}, {5, 5}, {10, 8}}) {
            const std::string_view row = "...........";
            const Board board = BoardFrom({row, row, row, row, row, row, row, row, row, row, row});
            Piece& crate = *board->Pieces().CreatePieceAt("crate", target);
            crate.GetState<HealthState>()->SetHitPoints(1000);
            int landed = 0;
            for (const Coord from : board->Cells().IterateLocations(CellsFilter::AllCells))
                Launch(board, from, [&](Coord at, Piece&, PieceLocks&) { landed += at == target; });
            for (float time = 0; time < 1.7f; time += step) TickOnce(board);
            EXPECT_EQ(landed, 121) << step << " " << target.ToString();
        }
    }
    frameClock.fixedStep = usualStep;
}

// Some settings would never get seekers to their target: with these, they don't even move.
TEST(Seekers, LandAfterTenSecondsAtMost) {
    BoardAssets assets = AssetsWith("");
    assets.settings = GameBoardSettings::Read(
                          "{ Stability: {}, Formations: {}, Gravity: {}, "
                          "Spawning: {}, BombCombo: {}, MagicCombo: {}, MagicToMagicCombo: {}, "
                          "Seekers: { liftOffTime: 0.1 } }")
                          .value();
    for (const auto& [from, time] : {std::pair{Coord{0, 0}, 10.f}, {{2, 0}, 0.1f}}) {
        const Board board = BoardFrom({"..1", "", "1 = glass"}, {.assets = &assets});
        int ticks = 0;
        bool hasLanded = false;
        const Piece& seeker =
            Launch(board, from, [&](Coord, Piece&, PieceLocks&) { hasLanded = true; });
        for (; !hasLanded && ticks < 1000; ++ticks) TickOnce(board);
        EXPECT_NEAR(float(ticks) * BoardTime::DeltaTime(), time, 0.05f);
        const auto& state = *seeker.Busyness().Get<SeekerPropellerMovementState>();
        EXPECT_EQ(state.position, (Vector2{2, 0}));
    }
}

TEST(Seekers, MagicLaunchesSeekersOneByOne) {
    SeekerSettings settings;
    settings.liftOffTime = 0.3f;
    const Board board = BoardFrom({"s"});
    const DetonatedByMagicLiftOffTimeGetter liftOff(settings, board.At(0, 0));
    EXPECT_FLOAT_EQ(liftOff.GetLiftOffTime(), 0.3f);
    auto& turn = board.At(0, 0).States().AddState<DetonatedByMagicState>();
    for (const auto& [index, time] :
         {std::pair{0, 0.3f}, {1, 0.4f}, {2, 0.5f}, {5, 0.8f}, {9, 0.8f}}) {
        turn.index = index;
        EXPECT_FLOAT_EQ(liftOff.GetLiftOffTime(), time) << index;
    }
}
