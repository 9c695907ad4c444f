/*
 * Checks levels whose board keeps moving: new rows or columns come in from a hidden one at one
 * edge and push the pieces towards the other. Between steps only the visual offset grows; when it
 * reaches a whole cell, the pieces move on by one cell and it starts again. The first tests tick a
 * bare board and compare its picture, which includes the hidden row or column. The later ones run
 * whole attempts to see how they end, and replay one from its recording.
 */
#include "board/ElementTest.h"
#include "board/GameFrom.h"
#include "board/game/StateHash.h"
#include "board/gravity/Gravity.h"
#include "board/level/ScrollingLevelFeatureData.h"
#include "board/play/LevelRecordingPlayer.h"
#include "board/regions/ScrollingBoardSystem.h"
#include "board/regions/ScrollingLevelAttempt.h"
#include "board/regions/ScrollingSpawnBusyState.h"
#include "board/systems/IGameboardPausing.h"
#include "board/targets/SeekersTargetEvaluationSystem.h"

namespace {
// By default, the board moves one cell a second. All new pieces are spools, which match nothing.
struct Scrolling {
    // Some tests set the first two fields by position, as in {ScrollingDirection::Left, 0.01f}, so
    // their order matters.
    ScrollingDirection direction = ScrollingDirection::Up;
    float speed = 1;
    bool diagonal = false;
    int clearGoalSize = 0;  // 0: only the goals count
    int moves = 100;

    void operator()(LevelData& level) const {
        auto& scrolling = level.Edit<ScrollingLevelFeatureData>();
        scrolling.direction = direction;
        // With equal limits the speed is constant, so distances can be worked out from the number
        // of ticks.
        scrolling.minSpeed = scrolling.maxSpeed = speed;
        scrolling.allowDiagonalGravity = diagonal;
        scrolling.winByClearing = clearGoalSize > 0;
        scrolling.clearGoalSize = clearGoalSize;
        auto& basic = level.Edit<LevelBasicData>();
        basic.type = LevelType::Scrolling;
        basic.moves = moves;
    }
};

Board Scroll(std::initializer_list<std::string_view> lines, const Scrolling& scrolling = {}) {
    return Quiet(lines, {.spawners = {{"spool"}}, .goals = {{"crate", 1}}, .edit = scrolling});
}

ScrollingBoardSystem& ScrollingOf(const Board& board) {
    return *board->GetSystem<ScrollingBoardSystem>();
}

std::string AfterTicks(const Board& board, int ticks) {
    for (; ticks > 0; --ticks) TickOnce(board);
    const std::string picture = PictureOf(board);
    // Cuts off the legend, which follows an empty line. Without a legend, find returns npos and
    // the whole picture is kept.
    return picture.substr(0, picture.find("\n\n"));
}

constexpr int second = 50;  // in ticks
}  // namespace

TEST(Scrolling, BringsRowsInFromAHiddenOne) {
    const Board board = Scroll({"....", "....", "....", "RGBY"});
    const ScrollingBoardSystem& scrolling = ScrollingOf(board);
    // The hidden row is row 0, so the four visible ones are rows 1 to 4, and their centre is at (1
    // + 4) / 2 = 2.5.
    EXPECT_EQ(AfterTicks(board, 0), "....\n....\n....\nRGBY\n1111");
    EXPECT_EQ(scrolling.OriginalBoardSize(), (Coord{4, 4}));
    EXPECT_FALSE(scrolling.IsLocationVisible({0, 0}));
    EXPECT_EQ(scrolling.ScrollAreaCentre(), Vector2(1.5f, 2.5f));
    const auto isWaiting = [&] {
        return board.At(0, 0).Busyness().Get<ScrollingSpawnBusyState>() != nullptr;
    };
    // At one cell a second, a tick moves the board by 0.02: the new row shows 0.2 of itself after
    // 10 ticks and 0.4 after 20, with the limit of a third in between.
    AfterTicks(board, 10);
    EXPECT_TRUE(isWaiting());
    AfterTicks(board, 10);
    EXPECT_FALSE(isWaiting()) << "A third of the row is visible";
    EXPECT_NEAR(scrolling.VisualOffset().y, 0.4f, 0.01f);
    EXPECT_EQ(AfterTicks(board, second), "....\n....\nRGBY\n1111\n1111");
    EXPECT_EQ(scrolling.ScrolledDistance(), (Coord{0, 1}));
}

TEST(Scrolling, MatchesANewRowOnceItIsSeen) {
    const Board board = Quiet(
        {"...", "...", "...", "GBY"},
        {.spawners = {{"n", MatchColors::Red}}, .goals = {{"crate", 1}}, .edit = Scrolling()});
    // After 14 ticks, 0.28 of the new row is visible, too little to match. After 44 it's 0.88: the
    // reds are gone and the row above has fallen into their place, although the board hasn't made
    // a whole step yet.
    EXPECT_EQ(AfterTicks(board, 14), "...\n...\n...\nGBY\nRRR");
    EXPECT_EQ(AfterTicks(board, 30), "...\n...\n...\n...\nGBY");
}

TEST(Scrolling, GoesInEachDirection) {
    EXPECT_EQ(AfterTicks(Scroll({"....RG", "....BY"}, {ScrollingDirection::Left}), second + 5),
              "...RG11\n...BY11");
    EXPECT_EQ(AfterTicks(Scroll({"RG....", "BY...."}, {ScrollingDirection::Right}), second + 5),
              "11RG..\n11BY..");
}

TEST(Scrolling, GetsFaster) {
    const Board board =
        Quiet({"...", "...", "...", "RGB"}, {.goals = {{"crate", 1}}, .edit = [](LevelData& level) {
                                                 Scrolling()(level);
                                                 // Brings back the default speeds. The call before it
                                                 // is still needed for the level's type and moves.
                                                 level.Edit<ScrollingLevelFeatureData>() = {};
                                             }});
    AfterTicks(board, second);
    EXPECT_NEAR(ScrollingOf(board).ScrollingSpeed(), 0.2f, 1e-4f);
    AfterTicks(board, second);
    EXPECT_EQ(ScrollingOf(board).ScrollingSpeed(), 0.25f);
}

TEST(Scrolling, StopsBeforeTheFarEdgeUntilThereIsRoom) {
    const Board board = Scroll({"...", "G..", "RGB"});
    const ScrollingBoardSystem& scrolling = ScrollingOf(board);
    AfterTicks(board, 3 * second);
    EXPECT_TRUE(scrolling.ScrollingBlocked());
    // The offset waits at a whole cell. The next step would put G from row 2 into row 3, the top
    // one, so it isn't made until G is removed.
    EXPECT_EQ(scrolling.VisualOffset(), Vector2(0, 1));
    EXPECT_EQ(AfterTicks(board, 0), "...\nG..\nRGB\n111");
    board->Pieces().Remove(board.At(0, 2));
    EXPECT_FALSE(scrolling.ScrollingBlocked());
    EXPECT_EQ(AfterTicks(board, 2), "...\nRGB\n111\n111");
}

// Matches and blasts must find the same pieces in their cells until they're done.
TEST(Scrolling, WaitsForHitsButMovesFallingPieces) {
    const Board board = Scroll({"...", "...", "...", "...", "GGR", "YBG"}, {.speed = 0.95f});
    // A second at 0.95 ends just short of a whole cell, so the step falls due during the match:
    // five more ticks would make 1.045, but the offset is held at 1 until the match is done.
    AfterTicks(board, second);
    PlayMove(board->Input(), {{2, 1}, {2, 2}, true}, MoveSource::Recording);
    EXPECT_EQ(AfterTicks(board, 5), "...\n...\n...\n...\nGGG\nYBR\n111");
    EXPECT_EQ(ScrollingOf(board).VisualOffset(), Vector2(0, 1));
    AfterTicks(board, second);
    EXPECT_EQ(ListHeldPieces(board), "");
    EXPECT_EQ(AfterTicks(board, 0), "...\n...\n...\n...\nYBR\n111\n111");

    // At 0.4 cells a tick, three ticks make 1.2 and so one step. Both ends of the fall move along
    // with the piece: from row 4 to row 3 becomes from row 5 to row 4.
    const Board falling = Scroll({".", ".", "R", ".", ".", "."}, {.speed = 20});
    TickOnce(falling);
    const auto* const fall = falling.At(0, 3).Busyness().Get<GravityBusyState>();
    ASSERT_TRUE(fall);
    AfterTicks(falling, 2);
    EXPECT_EQ(fall->destination, (Coord{0, 4}));
    EXPECT_EQ(fall->comingFrom, (Coord{0, 5}));
}

TEST(Scrolling, GravityBlockersScrollAlong) {
    const Board board = Scroll({".", ".", ".", ".", "1", "", "1 = crate"}, {.speed = 0.6f});
    // After 1.2 cells, the crate has gone from row 1 to row 2. If its hold on gravity had stayed
    // behind in row 1, the new piece would be stuck there.
    AfterTicks(board, 2 * second);
    for (const int row : {0, 1}) board->Pieces().Remove(board.At(0, row));
    board->Pieces().CreatePieceAt("b", {0, 1});  // where the crate was
    EXPECT_EQ(AfterTicks(board, second / 2), ".\n.\n.\n1\n.\nb") << "Nothing stops its fall";
}

TEST(Scrolling, GapsCloseTowardsTheNewRows) {
    // At this speed, the board moves only 0.01 cells in a second, so the pieces move here to close
    // gaps and not because of a step.
    const Scrolling left{ScrollingDirection::Left, 0.01f};
    EXPECT_EQ(AfterTicks(Scroll({"...", "R.."}, left), second),
              "..."
              "1\n..R1");
    // If a piece can fall into a gap, no other piece moves into it from the side.
    EXPECT_EQ(AfterTicks(Scroll({".GY", "..B", "R.Y"}, left), second), "..Y1\n..B1\nRGY1");
    const Board withoutFalls = Quiet({"...", "R.."}, {.spawners = {{"spool"}},
                                                      .goals = {{"crate", 1}},
                                                      .edit = left,
                                                      .params = {.enableGravity = false}});
    EXPECT_EQ(AfterTicks(withoutFalls, second), "...1\n..R1") << "Only gravity closes gaps";
}

TEST(Scrolling, SeekersPreferPiecesNearTheFarEdge) {
    const Board board = Scroll({"....", "R...", "....", "...G"}, {.speed = 0.01f});
    const auto& targets = *board->GetSystem<SeekersTargetEvaluationSystem>();
    // R is in row 3 and G in row 1, and being two rows nearer to the top is worth 20.
    EXPECT_EQ(targets.GetTargetValue({0, 3}) - targets.GetTargetValue({3, 1}), 20);
}

// ---------------------------------------------------------------- attempts
namespace {
struct ScrollingGame : TestGames {
    HeadlessGame Start(std::string_view picture, Scrolling scrolling) {
        auto level = LevelFromPicture(picture).value();
        scrolling(*level);
        level->Edit<SpawningConfiguration>().spawners.emplace_back().pieceId = "spool";
        return HeadlessGame(access.Start({.level = std::move(level), .seed = 1}));
    }
};

std::optional<BoardState> OutcomeAfter(HeadlessGame& game, int ticks) {
    // Stops at the first outcome. The result is empty if the attempt is still running after all
    // the ticks.
    for (; ticks > 0 && !game.Outcome(); --ticks) game.Tick();
    return game.Outcome();
}
}  // namespace

TEST(ScrollingAttempt, IsWonLostAndOutOfMoves) {
    ScrollingGame games;
    // Without goals, a level is won unless it also has to be cleared; with a size of 1, one
    // remaining row is few enough, but two are not. At speed 2, the pieces get to the far edge
    // within the five seconds, which is a failure, or OutOfMoves if there were no moves.
    const struct {
        std::string_view picture;
        Scrolling scrolling;
        std::optional<BoardState> outcome;
    } cases[] = {
        {"...\n...\n...\nRGB\n\ngoals = crate", {.speed = 0.1f}, {}},
        {"...\n...\n...\nRGB\n", {.speed = 0.1f}, BoardState::CompletedGoals},
        {"...\n...\n...\nRGB\n", {.speed = 0.1f, .clearGoalSize = 1}, BoardState::CompletedGoals},
        {"...\n...\nYGB\nRGB\n", {.speed = 0.1f, .clearGoalSize = 1}, {}},
        {"...\n...\nYGB\nRGB\n\ngoals = crate", {.speed = 2}, BoardState::Failed},
        {"...\n...\nYGB\nRGB\n\ngoals = crate", {.speed = 2, .moves = 0}, BoardState::OutOfMoves},
    };
    for (const auto& [picture, scrolling, outcome] : cases) {
        HeadlessGame game = games.Start(picture, scrolling);
        EXPECT_EQ(OutcomeAfter(game, 5 * second), outcome) << picture << scrolling.speed;
        if (outcome == BoardState::CompletedGoals)
            EXPECT_FALSE(game.Board().GetSystem<ScrollingBoardSystem>()->ScrollingEnabled());
    }
}

TEST(ScrollingAttempt, ReportsTheDistanceToTheEdge) {
    ScrollingGame games;
    HeadlessGame game = games.Start("..\n..\n..\nRG\n\ngoals = crate", {});
    const auto& data = *game.Facade().LevelAttempt().Get<ScrollingLevelAttemptData>();
    // One of the four visible rows is filled, which leaves 3 / 4.
    EXPECT_EQ(data.NormalizedDistanceToFailZone(), 0.75f);
    EXPECT_EQ(data.ScrollSpeed(), 1);
}

// The replay runs the attempt and its pauses at other moments, which mustn't make a difference.
TEST(ScrollingAttempt, IsReplayedWithItsPauses) {
    ScrollingGame games;
    HeadlessGame game =
        games.Start("...\n...\n...\n...\nRGB\nRGB\n\ngoals = crate", {.speed = 0.7f});
    for (int i = 0; i < 6; ++i) {
        for (int ticks = 0; ticks < 17; ++ticks) game.Tick();
        // Pauses after the first, third and fifth round and resumes after the others, so ticks 18
        // to 34, 52 to 68 and 86 to 102 pass during a pause.
        i % 2 ? game.Facade().Unpause() : game.Facade().Pause();
    }
    const std::string text = game.Facade().Recorder().RecordingText();
    HeadlessGame again(games.access.StartRecorded(*games.Read(text)), 3);
    LevelRecordingPlayer player(again.Board(), *games.Read(text));
    Fiber playing(player.Run(), FiberBucket::Manual);
    // The player only advances when it's stepped, and that comes before each tick so that its
    // input is there in time. Both games must be at the same frame for their hashes to be
    // comparable.
    while (again.Board().FrameCount() < game.Board().FrameCount()) {
        playing.Step();
        again.Tick();
    }
    EXPECT_EQ(StateHash(again.Board()), StateHash(game.Board()));
}

TEST(ScrollingAttempt, NeedsARecordOfTheScrolling) {
    try {
        // Sets the type but leaves out the record that goes with it, which must be noticed while
        // the board is being made.
        Quiet({"R"}, {.edit = [](LevelData& level) {
                  level.name = "up";
                  level.Edit<LevelBasicData>().type = LevelType::Scrolling;
              }});
        ADD_FAILURE();
    } catch (const std::exception& error) {
        EXPECT_STREQ(error.what(), "Level \"up\" scrolls, but has no ScrollingLevelFeatureData");
    }
}
