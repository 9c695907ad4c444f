#include "board/AuthoredDifficulty.h"
#include "board/GameFrom.h"
#include "board/boosters/IBoosterSystem.h"
#include "board/game/Held.h"
#include "board/game/StateHash.h"
#include "board/hints/IHintSystem.h"
#include "board/matching/PlayMove.h"
#include "board/model/ShuffleUtility.h"
#include "board/model/StaticMultiCellLayout.h"
#include "board/play/BoardReport.h"
#include "board/play/LevelRecordingPlayer.h"
#include "board/power/IPowerPieceUtility.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/json_serializer.h"
#include "foundation/records/kind_table.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
template <class T> const T& Pick(const std::vector<T>& from, IRandom& random) {
    return from[std::size_t(random.Range(0, int(from.size())))];
}

// ---------------------------------------------------------------- levels with anything on them
class RandomLevel {
public:
    explicit RandomLevel(int seed) : random_(seed) {
        level_->seed = seed;
        MakeCells();
        MakePieces();
        MakeSpawners();
        auto& basic = level_->Edit<LevelBasicData>();
        basic.moves = random_.Range(3, 12);
        basic.type = LevelType(random_.Range(0, int(LevelType::TimedBonus) + 1));
        basic.enableDiagonalGravity = random_.Range(0, 4) > 0;
        level_->Edit<LevelGoals>().goals = {{.pieceId = "n", .pieceGoal = random_.Range(10, 200)}};
    }

    std::shared_ptr<const LevelData> Get() const { return level_; }

private:
    void MakeCells() {
        BoardData& board = level_->boardData;
        board.width = random_.Range(4, 9);
        board.height = random_.Range(4, 9);
        for (int y = 0; y < board.height; ++y)
            for (int x = 0; x < board.width; ++x) {
                if (random_.Range(0, 12) == 0) continue;
                CellData& cell = board.cells->emplace_back(Coord{x, y});
                if (random_.Range(0, 25) == 0)
                    cell.traits.push_back(Kinds<CellTrait>::Make(
                        Pick(std::vector<std::string>{"CTBS", "CTBG"}, random_)));
            }
    }

    // Some kinds of pieces, and ordinary ones everywhere else.
    void MakePieces() {
        for (int kinds = random_.Range(1, 7); kinds > 0; --kinds) {
            const PieceDefinition& kind = AnyKind();
            for (const CellData& cell : *level_->boardData.cells)
                if (random_.Range(0, 12) == 0) Put(kind, cell.pos);
        }
        const PieceDefinition& ordinary = *GameAssets().definitions.Get("n");
        for (const CellData& cell : *level_->boardData.cells) Put(ordinary, cell.pos);
    }

    const PieceDefinition& AnyKind() {
        return *Pick(GameAssets().definitions.IterateDefinitions(), random_);
    }

    bool IsFree(BoardLayer layer, Coord at) const {
        return std::ranges::count(taken_, std::pair(layer, at)) == 0 &&
               std::ranges::count(*level_->boardData.cells, at, &CellData::pos) == 1;
    }

    void Put(const PieceDefinition& kind, Coord at) {
        std::vector<Coord> cells{at};
        if (const auto* const layout = kind.GetComponent<StaticMultiCellLayout>()) {
            cells = layout->coords;
            for (Coord& cell : cells) cell = cell + at;
        }
        const auto isFree = [&](Coord cell) { return IsFree(kind.boardLayer, cell); };
        if (!std::ranges::all_of(cells, isFree)) return;
        for (const Coord cell : cells) taken_.emplace_back(kind.boardLayer, cell);
        level_->boardData.pieces->push_back({at, kind.id, {}});
    }

    void MakeSpawners() {
        auto& spawners = level_->Edit<SpawningConfiguration>().spawners;
        spawners.emplace_back().pieceId = "n";
        for (int kinds = random_.Range(0, 4); kinds > 0; --kinds) {
            const PieceDefinition& kind = AnyKind();
            if (kind.boardLayer != BoardLayer::Main || kind.HasComponent<StaticMultiCellLayout>())
                continue;
            Spawner& spawner = spawners.emplace_back();
            spawner.pieceId = kind.id;
            spawner.weight = 0.1f;
        }
    }

    SeededRandom random_;
    std::shared_ptr<LevelData> level_ = std::make_shared<LevelData>();
    std::vector<std::pair<BoardLayer, Coord>> taken_;
};

// ---------------------------------------------------------------- what can be done to a board
struct Flight final : IPlacePowerPieceAnimation {
    explicit Flight(int frames) : frames(frames) {}
    static Routine Fly(int frames) {
        for (; frames > 0; --frames) co_yield NextStep;
    }
    Routine Animate(Coord) override { return Fly(frames); }
    const int frames;
};

struct Placement {
    std::unique_ptr<Flight> flight;
    std::unique_ptr<Fiber> fiber;
};

struct RandomGame {
    GameboardFacade& Facade() { return game.Facade(); }
    GameBoard& Board() { return game.Board(); }

    HeadlessGame game;
    SeededRandom random;
    std::vector<Placement> placements = {};
};

void Move(RandomGame& game) {
    GameBoard& board = game.Board();
    std::vector<SwapInputInfo> moves;
    for (const Coord at : board.Cells().IterateLocations(CellsFilter::OnlyEnabledCells))
        for (const Coord side : {Coord::Zero, Coord::Right, Coord::Up, Coord::Left, Coord::Down})
            moves.push_back({at, at + side});
    ShuffleUtility::Shuffle(moves, game.random);
    std::ranges::stable_partition(moves, [&](const SwapInputInfo& move) {
        return ClassifyMove(board.Cells(), move) == SwapType::Combo;
    });
    for (const SwapInputInfo& move : moves)
        if (game.game.Play(move)) return;
}

void Place(RandomGame& game) {
    IPowerPieceUtility& utility = *game.Facade().PowerPieceUtility();
    Placement placement{std::make_unique<Flight>(game.random.Range(0, 40)),
                        std::make_unique<Fiber>()};
    const std::string id = Pick(std::vector<std::string>{"h", "v", "b", "m", "s"}, game.random);
    placement.fiber->Start(utility.PlacePowerPieceOfType(id, *placement.flight,
                                                         utility.GetCellWithReplaceablePiece()));
    game.placements.push_back(std::move(placement));
}

void CutPlacementsShort(RandomGame& game) {
    for (Placement& placement : game.placements) placement.fiber->Terminate();
}

void Detonate(RandomGame& game) { game.Facade().PowerPieceUtility()->TryDetonateAPowerPiece(); }
void AddMoves(RandomGame& game) { game.Facade().AddMoves(game.random.Range(1, 4)); }

void CloseOrOpenInput(RandomGame& game) {
    BoardInput& input = game.Board().Input();
    input.IsClosedFromOutside() ? input.EnableInput() : input.DisableInput();
}

void MaskInput(RandomGame& game) {
    std::vector<Coord> cells;
    if (!game.Board().Input().HasInputMaskActive())
        for (int x = 0; x < 4; ++x) cells.push_back({x, 1});
    game.Board().Input().SetInputWhiteList(cells);
}

void SwitchHints(RandomGame& game) {
    game.Facade().GetSystem<IHintSystem>()->SetEnabledStatus(game.random.Range(0, 2) == 0);
}

// Looking changes nothing.
void Look(RandomGame& game) {
    GameBoard& board = game.Board();
    BoardReport::Targets(board, game.random.Range(0, 2) ? "b" : "");
    BoardReport::Matches(board);
    BoardReport::Hints(board);
    Picture(board);
}

constexpr struct {
    int weight;
    void (*act)(RandomGame&);
} deeds[] = {
    {30, Move},     {8, Place},       {1, CutPlacementsShort},
    {2, Detonate},  {3, AddMoves},    {2, CloseOrOpenInput},
    {1, MaskInput}, {1, SwitchHints}, {3, Look},
};

void DoSomething(RandomGame& game) {
    int all = 0;
    for (const auto& deed : deeds) all += deed.weight;
    int chosen = game.random.Range(0, all);
    for (const auto& deed : deeds)
        if ((chosen -= deed.weight) < 0) return deed.act(game);
}

// ---------------------------------------------------------------- the same again
// The board's hash after each tick.
struct HashOfEachTick {
    explicit HashOfEachTick(GameBoard& board)
        : ticked(board.TickEnds.Connect([this, &board] { hashes.push_back(StateHash(board)); })) {}
    std::vector<std::string> hashes;
    Connection ticked;
};

struct RandomGames : testing::Test, GamesOfTest {
    void PlayAndReplay(int seed) {
        AuthoredDifficulty difficulty, sameDifficulty;
        const bool isAdjusted = seed % 2 == 0;
        RandomGame game{
            HeadlessGame(access.Start({.level = RandomLevel(seed).Get(),
                                       .difficulty = isAdjusted ? &difficulty : nullptr})),
            SeededRandom(seed)};
        const HashOfEachTick story(game.Board());
        for (int deed = 0; deed < 30; ++deed) {
            DoSomething(game);
            if (game.random.Range(0, 3))
                for (int ticks = game.random.Range(0, 40); ticks > 0; --ticks) game.game.Tick();
            else
                game.game.Settle(500);
        }
        const std::string text = game.Facade().Recorder().RecordingText();
        const auto recording = Read(text);
        ASSERT_TRUE(recording) << recording.error();
        for (const LevelRecordingStep& step : recording->steps)
            done.insert(std::string(Kinds<LevelRecordingActionData>::IdOf(*step.actionData)));
        HeadlessGame again(access.StartRecorded(*recording, isAdjusted ? &sameDifficulty : nullptr),
                           1 + seed % 3);
        const HashOfEachTick same(again.Board());
        LevelRecordingPlayer player(again.Board(), *Read(text));
        Fiber playing(player.Run(), FiberBucket::Manual);
        while (same.hashes.size() < story.hashes.size()) {
            playing.Step();
            again.Tick();
        }
        const auto parted =
            std::ranges::mismatch(story.hashes, same.hashes).in1 - story.hashes.begin();
        EXPECT_EQ(parted, std::ssize(story.hashes)) << "seed " << seed << " parts in this tick of\n"
                                                    << JsonSerializer::Encode(recording->steps);
    }

    std::set<std::string> done;
};
}  // namespace

TEST_F(RandomGames, ReplayToTheSameStateInEachTick) {
    const int from = getenv("FROM") ? atoi(getenv("FROM")) : 1;
    const int to = getenv("TO") ? atoi(getenv("TO")) : 20;
    for (int seed = from; seed <= to; ++seed) PlayAndReplay(seed);
    for (const KindClass& action : Kinds<LevelRecordingActionData>::Table().All().classes)
        EXPECT_TRUE(done.contains(action.id)) << action.id;
}
