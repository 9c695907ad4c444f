#include "board/BoardFrom.h"
#include "board/attacks/DelayedDeath.h"
#include "board/game/Systems.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IBoardStability.h"
#include "foundation/random/random.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
const GameBoardSettings noSettings;
const PieceDefinitions noPieces;

struct INamed {
    virtual ~INamed() = default;
    char name = 0;
};

// Records the calls that it gets from the board.
struct Plain : ISystem, INamed {
    Plain(char itsName, std::string& story) : story(story) { name = itsName; }
    void Start() override { Note("start"); }
    void Note(const std::string& deed) { story += name + (" " + deed + ", "); }
    std::string& story;
};

struct Busy final : Plain, ITickableSystem, IDestructorSystem {
    using Plain::Plain;
    void Tick() override { Note("tick"); }
    void OnDestroy() override { Note("destroy"); }
};

Routine CountSteps(int* steps, int most) {
    while (++*steps < most) co_yield NextStep;
}
}  // namespace

TEST(GameBoard, CallsItsSystemsInOrder) {
    std::string story;
    GameBoard board(noSettings, noPieces, 1);
    board.AddSystem(std::make_unique<Busy>('a', story));
    board.AddSystem(std::make_unique<Plain>('b', story));
    board.AddSystem(std::make_unique<Busy>('c', story));
    EXPECT_EQ(board.GetSystem<INamed>()->name, 'a');
    EXPECT_EQ(board.FindSystemsImplementing<INamed>().size(), 3u);
    EXPECT_EQ(board.GetSystem<IBoardStability>(), nullptr);

    board.Start();
    board.Tick();
    board.Destroy();
    board.Destroy();
    EXPECT_EQ(story, "a start, b start, c start, a tick, c tick, a destroy, c destroy, ");
    EXPECT_EQ(board.FrameCount(), 1);
}

TEST(GameBoard, StepsRoutinesAtTheEndOfEachTick) {
    struct Starter final : ISystem, ITickableSystem {
        GameBoard& board;
        int steps = 0;
        explicit Starter(GameBoard& board) : board(board) {}
        void Tick() override {
            if (!steps) board.RunLogic(CountSteps(&steps, 4));
        }
    };
    GameBoard board(noSettings, noPieces, 1);
    auto& inside = static_cast<Starter&>(board.AddSystem(std::make_unique<Starter>(board)));
    EXPECT_FALSE(board.IsLogicRunning());
    int outside = 0;
    board.RunLogic(CountSteps(&outside, 3));
    EXPECT_TRUE(board.IsLogicRunning());
    EXPECT_EQ(outside, 1);
    board.Tick();
    EXPECT_EQ(outside, 2);
    EXPECT_EQ(inside.steps, 2);
    board.Tick();
    board.Tick();
    EXPECT_FALSE(board.IsLogicRunning());
}

TEST(GameBoard, EachRandomStartsWithTheBoardsSeed) {
    GameBoard seeded(noSettings, noPieces, 42), fresh(noSettings, noPieces, -1);
    EXPECT_EQ(seeded.Seed(), 42);
    EXPECT_GE(fresh.Seed(), 0);
    const auto first = fresh.CreateRandom(), second = fresh.CreateRandom();
    for (int i = 0; i < 5; ++i) EXPECT_EQ(first->Range(0, 1000), second->Range(0, 1000));
}

TEST(GameBoard, EndsRoutinesBeforeItIsDestroyed) {
    Board board = BoardFrom({"1R", "", "1 = slow"});
    std::string found;
    static const auto holdOn = [](GameBoard* board, std::string* found) -> Routine {
        co_yield OnExit([=] {
            board->Cells().GetAll({1, 0})->GetPiece()->Die();  // too late to start dying
            *found = PictureOf(*board);
        });
        for (;;) co_yield NextStep;
    };
    board->RunLogic(holdOn(board.operator->(), &found));
    board.At(0, 0).Die();
    TickOnce(board);
    board = BoardFrom({"."});
    EXPECT_EQ(found, "1R\n\n1 = slow");
}

TEST(BoardTime, CountsTicks) {
    GameBoard board(noSettings, noPieces, 1);
    const float tick = BoardTime::DeltaTime();
    std::vector<float> parts;
    board.RunLogic(
        BoardTime::DoUntilSeconds(2.5f * tick, [&](float part) { parts.push_back(part); }));
    for (int steps = 1; steps < 4; ++steps, board.Tick()) EXPECT_TRUE(board.IsLogicRunning());
    EXPECT_FALSE(board.IsLogicRunning());
    ASSERT_EQ(parts.size(), 3u);
    for (int i = 0; i < 3; ++i) EXPECT_FLOAT_EQ(parts[std::size_t(i)], 0.4f * float(i));

    board.RunLogic(BoardTime::Wait(1.5f * tick));
    board.Tick();
    EXPECT_TRUE(board.IsLogicRunning());
    board.Tick();
    EXPECT_FALSE(board.IsLogicRunning());
}

TEST(DelayedDeath, BeginsWhenThePieceIsIdle) {
    struct Other final : IBusyState {};
    const Board board = BoardFrom({"1", "", "1 = slow"});
    Piece& piece = board.At(0, 0);
    piece.Busyness().Set(std::make_shared<Other>());
    piece.Die();
    for (int i = 0; i < 3; ++i) TickOnce(board);
    EXPECT_TRUE(piece.Busyness().Get<Other>());

    piece.Busyness().Clear<Other>();
    TickOnce(board);
    const auto* const death = piece.Busyness().Get<DelayedDeath::BusyState>();
    ASSERT_TRUE(death);
    EXPECT_EQ(death->progress, 0);
    const int ticks = int(0.5f / BoardTime::DeltaTime());
    for (int i = 1; i < ticks; ++i) TickOnce(board);
    EXPECT_NEAR(death->progress, 1, 0.1f);
    EXPECT_LT(death->progress, 1);
    EXPECT_TRUE(Settle(board));
    EXPECT_EQ(PictureOf(board), ".");
}

TEST(Systems, TableListsAllSystems) {
    const auto rows = SystemRows();
    EXPECT_EQ(rows.size(), 42u);
    EXPECT_THROW(GetLevelTypeRow(LevelType(99)), std::logic_error);
}

TEST(Systems, MovesAndPausesComeFromTheBoard) {
    const Board board = BoardFrom(
        {"."}, {.edit = [](LevelData& level) { level.Edit<LevelBasicData>().moves = 7; }});
    EXPECT_EQ(board->MovesTracker().CurrentMoves(), 7);
    std::string story;
    IGameboardPausing& pausing = board->GameboardPausing();
    const Connection paused = pausing.Paused.Connect([&] { story += "paused "; });
    pausing.Pause();
    pausing.Pause();
    EXPECT_TRUE(pausing.IsPaused());
    pausing.Unpause();
    EXPECT_FALSE(pausing.IsPaused());
    EXPECT_EQ(story, "paused paused ");
}
