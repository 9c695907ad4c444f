// Plays random games and replays their recordings. The table "actions" lists what players and the
// game do to a board. The pieces come from the game's definitions.
#include "board/AuthoredDifficulty.h"
#include "board/GameFrom.h"
#include "board/blockers/RetractableBlockerState.h"
#include "board/boosters/BoosterRegistry.h"
#include "board/game/StateHash.h"
#include "board/game/UnplayableLevels.h"
#include "board/hints/IHintSystem.h"
#include "board/level/LevelFaults.h"
#include "board/level/LevelRegions.h"
#include "board/level/PhysicsLevelFeatureData.h"
#include "board/level/ScrollingLevelFeatureData.h"
#include "board/level/Traits.h"
#include "board/level/UnboxingFeatureData.h"
#include "board/level/UnlockableAreasData.h"
#include "board/matching/PlayMove.h"
#include "board/model/ShuffleUtility.h"
#include "board/model/StaticMultiCellLayout.h"
#include "board/physics/PhysicsSystem.h"
#include "board/play/BoardReport.h"
#include "board/play/LevelRecordingPlayer.h"
#include "board/power/IPowerPieceUtility.h"
#include "board/puzzles/PhysicsPuzzleSystem.h"
#include "board/regions/Held.h"
#include "board/spawning/DynamicDifficultyAdjustmentSystem.h"
#include "foundation/records/kind_table.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {
// The list must not be empty. Range leaves out its upper end, so a list of four gives the indexes
// 0 to 3. The result refers into the list, so when the list is written in the call, the result has
// to be copied within the same statement.
template <class T> const T& Pick(const std::vector<T>& from, IRandom& random) {
    return from[std::size_t(random.Range(0, int(from.size())))];
}

// ---------------------------------------------------------------- random levels
class RandomLevel {
public:
    // Each choice draws from random_ in a fixed order, so a seed gives the same level again, and a
    // draw that is added or moved changes the levels. The cells come first because Put accepts
    // only cells that exist.
    explicit RandomLevel(int seed) : random_(seed) {
        level_->seed = seed;
        MakeCells();
        MakePieces();
        MakeSpawners();
        auto& basic = level_->Edit<LevelBasicData>();
        basic.moves = random_.Range(3, 12);
        basic.type = Pick<LevelType>(
            {LevelType::Normal, LevelType::TimedGoals, LevelType::Bonus, LevelType::TimedBonus},
            random_);
        basic.enableDiagonalGravity = !OneIn(4);
        if (OneIn(4)) MakeRegions();
        if (OneIn(4)) MakeItScroll(basic);
        if (OneIn(6)) MakeUnboxing();
        level_->Edit<LevelGoals>().goals = {{.pieceId = "n", .pieceGoal = random_.Range(10, 200)},
                                            {.pieceId = AnyKind().id, .pieceGoal = 1}};
        if (OneIn(2)) MakeItFlow();
        // The second goal asks for one piece of a random kind, which may not suit the level. If
        // there is a problem, that goal goes and the goal of "n" stays. The areas are made later,
        // so a problem with them can't cost the level its goal.
        if (!FindLevelProblem(*level_, GameAssets()).empty())
            level_->Edit<LevelGoals>().goals.pop_back();
        if (OneIn(3)) MakeAreas();
    }

    std::shared_ptr<const LevelData> Get() const { return level_; }

private:
    // Adds two regions, one above the other.
    void MakeRegions() {
        const BoardData& board = level_->boardData;
        // Lies between 1 and height - 1, so both regions have at least one row. With 6 rows and a
        // border of 2, they cover the rows 0 to 1 and 2 to 5, because the bounds are inclusive.
        const int border = random_.Range(1, board.height);
        auto& regions = level_->Edit<LevelRegions>();
        const auto add = [&](int bottom, int top) {
            LevelRegion& region = regions.regions.emplace_back();
            region = {.top = top, .bottom = bottom, .left = 0, .right = board.width - 1};
            region.allowGravityWhenInactive = OneIn(2);
        };
        add(0, border - 1);
        add(border, board.height - 1);
        if (!LevelFaults::FindProblem(*level_).empty()) level_->RemoveData<LevelRegions>();
    }

    // The areas may overlap.
    void MakeAreas() {
        const BoardData& board = level_->boardData;
        auto& areas = level_->Edit<UnlockableAreasData>().areas;
        for (int count = random_.Range(1, 4); count > 0; --count) {
            UnlockableAreaData& area = areas.emplace_back();
            area.left = random_.Range(0, board.width - 1);
            area.bottom = random_.Range(0, board.height - 1);
            // Starts at left and stays below the width, so the area has at least one column and
            // ends on the board. With a width of 7 and left at 5, this is 5 or 6.
            area.right = random_.Range(area.left, board.width);
            area.top = random_.Range(area.bottom, board.height);
            area.unlockGoal.pieceId = OneIn(3) ? AnyKind().id : "n";
            area.unlockGoal.pieceGoal = random_.Range(1, 8);
            if (area.unlockGoal.pieceId == "n") area.unlockGoal.colors = MatchColors::Red;
        }
        // A problem with one area takes all of them away.
        if (!FindLevelProblem(*level_, GameAssets()).empty())
            level_->RemoveData<UnlockableAreasData>();
    }

    // In each move, the player may touch a few rows or everything.
    void MakeUnboxing() {
        auto& moves = level_->Edit<UnboxingFeatureData>().unboxingMoves;
        moves.resize(std::size_t(random_.Range(1, 4)));
        for (UnboxingMoveData& move : moves) {
            // -1 leaves the mask empty, which stands for everything. Otherwise the mask holds four
            // rows, for example 2 to 5 for a bottom of 2, or fewer near the top of the board.
            const int bottom = random_.Range(-1, level_->boardData.height);
            for (const CellData& cell : *level_->boardData.cells)
                if (bottom >= 0 && cell.pos.y >= bottom && cell.pos.y < bottom + 4)
                    move.inputMask.push_back(cell.pos);
        }
    }

    void MakeItScroll(LevelBasicData& basic) {
        basic.type = LevelType::Scrolling;
        auto& scrolling = level_->Edit<ScrollingLevelFeatureData>();
        scrolling.direction = ScrollingDirection(random_.Range(0, 3));
        scrolling.minSpeed = random_.RangeFloat(0.2f, 3);
        scrolling.maxSpeed = 4;
        scrolling.allowDiagonalGravity = OneIn(2);
        // For Up, the rows 0 to 3 keep their pieces. Otherwise column 0 is emptied and about half
        // of the other pieces go. taken_ still lists the cells of removed pieces, which has no
        // effect because no piece is put after this.
        std::erase_if(*level_->boardData.pieces, [&](const PieceData& piece) {  // room to scroll
            return scrolling.direction == ScrollingDirection::Up ? piece.pos.y > 3
                                                                 : OneIn(2) || piece.pos.x == 0;
        });
    }

    void MakeItFlow() {
        auto& flow = level_->Edit<PhysicsLevelFeatureData>();
        flow.theme = PhysicsTheme(random_.Range(0, 4));
        flow.waterPerSpawnPoint = random_.Range(0, 200);
        flow.waterRegionProgressGoals = {random_.Range(0, 60)};
        flow.destroyWaterInCompletedRegion = OneIn(2);
        flow.destroyWaterOnGoalCompletion = OneIn(2);
    }

    // Each call uses up one number, so a call that is skipped by a condition shifts all later
    // choices.
    bool OneIn(int count) { return random_.Range(0, count) == 0; }

    void MakeCells() {
        BoardData& board = level_->boardData;
        const bool hasPortals = OneIn(3);
        board.width = random_.Range(4, 9);
        board.height = random_.Range(4, 9);
        for (int y = 0; y < board.height; ++y)
            for (int x = 0; x < board.width; ++x) {
                // Leaves a hole in the board, which Put later refuses to fill.
                if (OneIn(12)) continue;
                CellData& cell = board.cells->emplace_back(Coord{x, y});
                if (hasPortals && OneIn(8))
                    cell.traits.push_back(AnyPortal());
                else if (OneIn(25))
                    cell.traits.push_back(Kinds<CellTrait>::Make(
                        Pick<std::string>({"CTBS", "CTBG", "CTPC", "CTPP"}, random_)));
            }
    }

    std::unique_ptr<CellTrait> AnyPortal() {
        auto portal = std::make_unique<CellTraitPortal>();
        portal->portalType = PortalType(random_.Range(0, 2));
        // With only the ids 1 and 2, portals often share an id, but nothing makes sure that an id
        // occurs with both portal types.
        portal->portalId = random_.Range(1, 3);
        portal->allowDiagonalFallsUnderThis = OneIn(2);
        return portal;
    }

    // Adds a few kinds of pieces here and there, and normal pieces everywhere else.
    void MakePieces() {
        // The kinds have to come before the normal pieces, since Put refuses a cell that is taken
        // in the same layer. A kind from another layer than "n" can share its cell with a normal
        // piece.
        for (int kinds = random_.Range(1, 7); kinds > 0; --kinds) {
            const PieceDefinition& kind = AnyKind();
            for (const CellData& cell : *level_->boardData.cells)
                if (OneIn(12)) Put(kind, cell.pos);
        }
        for (int tapes = random_.Range(0, 3); tapes > 0; --tapes) PutTape();
        if (OneIn(3)) PutWaterworks();
        for (const CellData& cell : *level_->boardData.cells)
            Put(*GameAssets().definitions.Get("n"), cell.pos);
    }

    void PutWaterworks() {
        // The positions go from 0 to 8, but a board has only 4 to 8 columns and rows, so some lie
        // outside it. Put leaves those pieces out.
        for (const std::string id :
             {"drum", "pins", "tap", "tap", "drain", "pipe", "water", "water"})
            Put(*GameAssets().definitions.Get(id), {random_.Range(0, 9), random_.Range(0, 9)});
    }

    // A few blocks, each of which points at the next one.
    void PutTape() {
        Coord at{random_.Range(0, 9), random_.Range(0, 9)};
        for (int blocks = random_.Range(1, 6); blocks > 0; --blocks) {
            auto state = std::make_unique<RetractableBlockerState>();
            state->direction = RetractableBlockerDirection(random_.Range(1, 9));
            // Has to be read before the state is moved into the piece. The tape goes on from here
            // even if Put refuses this block, so it can have gaps.
            const Coord next = at + state->DirectionCoord();
            // Put appends the piece, so back() is the block that was just placed.
            if (Put(*GameAssets().definitions.Get("tape"), at))
                level_->boardData.pieces->back().states.push_back(std::move(state));
            at = next;
        }
    }

    const PieceDefinition& AnyKind() {
        return *Pick(GameAssets().definitions.IterateDefinitions(), random_);
    }

    // Returns false and changes nothing unless each cell the piece covers exists and is free in
    // the piece's layer. A layout of (0, 0) and (1, 0) put at (3, 2) needs the cells (3, 2) and
    // (4, 2).
    bool Put(const PieceDefinition& kind, Coord at) {
        std::vector<Coord> cells{Coord::Zero};
        if (const auto* const layout = kind.GetComponent<StaticMultiCellLayout>())
            cells = layout->coords;
        for (Coord& cell : cells) {
            cell = cell + at;
            if (std::ranges::count(*level_->boardData.cells, cell, &CellData::pos) == 0 ||
                std::ranges::count(taken_, std::pair(kind.boardLayer, cell)) > 0)
                return false;
        }
        // Waits until all cells have passed, so that a refused piece takes none of them.
        for (const Coord cell : cells) taken_.emplace_back(kind.boardLayer, cell);
        level_->boardData.pieces->push_back({at, kind.id, {}});
        return true;
    }

    void MakeSpawners() {
        auto& spawners = level_->Edit<SpawningConfiguration>().spawners;
        spawners.emplace_back().pieceId = "n";
        for (int kinds = random_.Range(0, 4); kinds > 0; --kinds) {
            const PieceDefinition& kind = AnyKind();
            // Such kinds are skipped without drawing another, so there may be fewer spawners than
            // the number drawn. The one for "n" is there in any case.
            if (kind.boardLayer != BoardLayer::Main || kind.HasComponent<StaticMultiCellLayout>())
                continue;
            Spawner& spawner = spawners.emplace_back();
            spawner.pieceId = kind.id;
            spawner.weight = 0.1f;
        }
    }

    SeededRandom random_;
    const std::shared_ptr<LevelData> level_ = std::make_shared<LevelData>();
    std::vector<std::pair<BoardLayer, Coord>> taken_;
};

// ---------------------------------------------------------------- what can be done to a board
struct Flight final : IPlacePowerPieceAnimation {
    explicit Flight(int frames) : frames(frames) {}
    // The coroutine counts down its own copy of frames, so the Flight stays as it is. With 0
    // frames it ends without yielding.
    static Routine Fly(int frames) {
        for (; frames > 0; --frames) co_yield NextStep;
    }
    Routine Animate(Coord) override { return Fly(frames); }
    const int frames;
};

// The members are destroyed in reverse order, so the game outlives the fibers that work on it. The
// replay doesn't draw from random, so what is chosen with it has to reach the replay through the
// recording.
struct RandomGame {
    GameboardFacade& Facade() { return game.Facade(); }
    GameBoard& Board() { return game.Board(); }

    HeadlessGame game;
    SeededRandom random;
    // Held by pointer, so that a Flight keeps its address when the vector grows while a placement
    // refers to it.
    std::vector<std::unique_ptr<Flight>> flights = {};
    std::vector<std::unique_ptr<Fiber>> placements = {};  // destroyed before their flights
};

// Prefers combos of power pieces.
void Move(RandomGame& game) {
    const Cells& cells = game.Board().Cells();
    std::vector<SwapInputInfo> moves;
    // Pairs each cell with itself and its four neighbours, so a swap of two enabled cells is
    // listed in both directions.
    for (const Coord at : cells.IterateLocations(CellsFilter::OnlyEnabledCells))
        for (const Coord side : {Coord::Zero, Coord::Right, Coord::Up, Coord::Left, Coord::Down})
            moves.push_back({at, at + side});
    ShuffleUtility::Shuffle(moves, game.random);
    // Being stable, this keeps the shuffled order among the combos and among the rest. The first
    // move that Play accepts ends the action, and if it accepts none, nothing happens.
    std::ranges::stable_partition(moves, [&](const SwapInputInfo& move) {
        return ClassifyMove(cells, move) == SwapType::Combo;
    });
    for (const SwapInputInfo& move : moves)
        if (game.game.Play(move)) return;
}

void Place(RandomGame& game) {
    IPowerPieceUtility& utility = *game.Facade().PowerPieceUtility();
    // Lasts 0 to 39 frames, so the placement may still be running when later actions happen.
    Flight& flight = *game.flights.emplace_back(std::make_unique<Flight>(game.random.Range(0, 40)));
    game.placements.push_back(std::make_unique<Fiber>(
        utility.PlacePowerPieceOfType(Pick<std::string>({"h", "v", "b", "m", "s"}, game.random),
                                      flight, utility.GetCellWithReplaceablePiece())));
}

// Destroys the fibers even if their flights aren't over, so the recording has to cover interrupted
// placements too. The flights themselves are kept.
void CutPlacementsShort(RandomGame& game) { game.placements.clear(); }
void Detonate(RandomGame& game) { game.Facade().PowerPieceUtility()->TryDetonateAPowerPiece(); }
void AddMoves(RandomGame& game) { game.Facade().AddMoves(game.random.Range(1, 4)); }

void UseBooster(RandomGame& game) {
    const Cells& cells = game.Board().Cells();
    // May be a hole in the board. The result is ignored because a booster that can't be used there
    // is fine.
    const Coord at{game.random.Range(0, cells.Columns()), game.random.Range(0, cells.Rows())};
    std::ignore = game.game.UseBooster(Pick(BoosterRegistry::BoosterIds(), game.random), at);
}

void CloseOrOpenInput(RandomGame& game) {
    BoardInput& input = game.Board().Input();
    input.IsBlockedExternally() ? input.EnableInput() : input.DisableInput();
}

void MaskOrUnmaskInput(RandomGame& game) {
    BoardInput& input = game.Board().Input();
    input.SetInputWhiteList(input.HasInputMaskActive() ? std::vector<Coord>()
                                                       : std::vector<Coord>{{0, 1}, {1, 1}});
}

void PauseOrGoOn(RandomGame& game) {
    game.Board().GameboardPausing().IsPaused() ? game.Facade().Unpause() : game.Facade().Pause();
}

void SwitchHints(RandomGame& game) {
    game.Facade().GetSystem<IHintSystem>()->SetEnabledStatus(game.random.Range(0, 2) == 0);
}

void HoldTapsOrLetThemRun(RandomGame& game) {
    auto& physics = *game.Facade().GetSystem<PhysicsSystem>();
    physics.waterSpawningPaused.Set(!physics.PauseSpawning());
}

// Moves a finger around on the puzzles, and sometimes leaves it there.
void TouchPuzzles(RandomGame& game) {
    auto& finger = game.Facade().GetSystem<PhysicsPuzzleSystem>()->finger;
    Vector2 place{game.random.RangeFloat(0, 8), game.random.RangeFloat(0, 8)};
    // Unlike the other actions, this one ticks the game itself, once for each place of the finger.
    // The finger drifts by at most about 0.3 per tick on each axis and may leave the square in
    // which it started.
    for (int ticks = game.random.Range(1, 30); ticks > 0; --ticks) {
        finger.Set(place);
        place += Vector2{game.random.RangeFloat(-0.3f, 0.3f), game.random.RangeFloat(-0.3f, 0.3f)};
        game.game.Tick();
    }
    if (game.random.Range(0, 4) > 0) finger.Set({});
}

// Changes nothing, so it isn't recorded.
void Look(RandomGame& game) {
    // The replay doesn't make these calls, so if one of them changed the board, the hashes of the
    // two games would part.
    BoardReport::Targets(game.Board(), Pick<std::string>({"", "b"}, game.random));
    BoardReport::Matches(game.Board());
    BoardReport::Hints(game.Board());
    PictureOf(game.Board());
    BoardReport::Water(game.Board());
}

// The weights are relative. They add up to 68, so Move is chosen 30 times in 68. A new entry needs
// no other change, but it alters what each seed plays. The test wants each kind of recordable
// action to occur, so a new kind needs something that brings it about.
constexpr struct {
    int weight;
    void (*act)(RandomGame&);
} actions[] = {
    {30, Move},        {8, Place},    {1, CutPlacementsShort}, {2, Detonate},
    {8, UseBooster},   {3, AddMoves}, {2, CloseOrOpenInput},   {1, MaskOrUnmaskInput},
    {1, SwitchHints},  {3, Look},     {2, PauseOrGoOn},        {1, HoldTapsOrLetThemRun},
    {6, TouchPuzzles},
};

void DoSomething(RandomGame& game) {
    int weights = 0;
    for (const auto& deed : actions) weights += deed.weight;
    // Lies between 0 and 67. A 35 becomes 5 after the entry of Move and -3 after that of Place, so
    // Place acts, as it does for 30 to 37. Since chosen is less than the sum, an entry is always
    // found.
    int chosen = game.random.Range(0, weights);
    for (const auto& deed : actions)
        if ((chosen -= deed.weight) < 0) return deed.act(game);
}

// Doesn't always let the board settle, so that some actions happen while pieces fall.
void PlayOn(RandomGame& game) {
    DoSomething(game);
    // In two of three cases the game runs for 0 to 39 ticks, where 0 puts the next action into the
    // same tick.
    if (game.random.Range(0, 3) > 0) {
        for (int ticks = game.random.Range(0, 40); ticks > 0; --ticks) game.game.Tick();
    } else if (game.game.Settle(500)) {
        std::erase_if(game.placements, [](const auto& fiber) { return fiber->IsTerminated(); });
        // A placement that is still running may hold pieces, so this is checked only when none is
        // left.
        if (game.placements.empty()) EXPECT_EQ(ListHeldPieces(game.Board()), "");
    }
}

// ---------------------------------------------------------------- replays
struct HashOfEachTick {
    // The handler captures this, so the object must stay where it was made.
    explicit HashOfEachTick(GameBoard& board)
        : ticked(board.TickEnds.Connect([this, &board] { hashes.push_back(StateHash(board)); })) {}
    std::vector<std::string> hashes;
    Connection ticked;
};

// The difficulty for a player who has lost the level five times.
std::shared_ptr<IDynamicDifficultyAdjustmentFacade> DifficultyAfterFiveLosses() {
    const auto data = std::make_shared<AuthoredDifficulty>();
    data->attempts =
        std::make_shared<AttemptsSpawnData>(AuthoredDifficulty::ByAttempts(3, 8, 0.5f));
    data->distance =
        std::make_shared<GoalDistanceSpawnData>(AuthoredDifficulty::ByDistance(4, 0.5f));
    auto difficulty = MakeDifficulty(5);
    // Has to happen before a game starts with this difficulty.
    difficulty->GetDataRetriever().Override(data);
    return difficulty;
}

struct RandomGames : testing::Test, TestGames {
    // The seed decides the level, the actions, the difficulty, which is adjusted for even seeds
    // only, and the second argument of the replaying game. For seed 5, that is 1 + 5 % 3 = 3.
    void PlayAndReplay(int seed) {
        RandomGame game{HeadlessGame(access.Start(
                            {.level = RandomLevel(seed).Get(),
                             .difficulty = seed % 2 == 0 ? DifficultyAfterFiveLosses() : nullptr})),
                        SeededRandom(seed)};
        const HashOfEachTick first(game.Board());
        for (int deed = 0; deed < 30; ++deed) PlayOn(game);

        const std::string text = game.Facade().Recorder().RecordingText();
        auto recording = Read(text);
        ASSERT_TRUE(recording) << recording.error();
        // Has to come before the recording is moved into the player.
        for (const LevelRecordingStep& step : recording->steps)
            recorded.insert(std::string(Kinds<LevelRecordingActionData>::IdOf(*step.actionData)));
        HeadlessGame again(access.StartRecorded(*recording), 1 + seed % 3);
        const HashOfEachTick second(again.Board());
        LevelRecordingPlayer player(again.Board(), std::move(*recording));
        Fiber playing(player.Run(), FiberBucket::Manual);
        // The player steps first, so that the actions of a tick are done before the tick runs.
        while (second.hashes.size() < first.hashes.size()) {
            playing.Step();
            again.Tick();
        }
        // The second list is at least as long as the first, so reaching the end of the first means
        // that each tick matched. A difference at index 0 is reported as tick 1.
        const auto parted = std::ranges::mismatch(first.hashes, second.hashes).in1;
        EXPECT_TRUE(parted == first.hashes.end())
            << "the replay differs in tick " << parted - first.hashes.begin() + 1 << " of\n"
            << text;
    }

    std::set<std::string> recorded;  // the kinds of actions that were recorded
};
}  // namespace

// With --gtest_repeat=100, each repetition plays different games.
TEST_F(RandomGames, AreTheSameInEachTickWhenTheyAreReplayed) {
    // Static, so that it goes on counting when the test is repeated in one process: 1 to 30, then
    // 31 to 60.
    static int seed = 0;
    for (int games = 0; games < 30; ++games) {
        SCOPED_TRACE(++seed);
        PlayAndReplay(seed);
    }
    // The fixture is new in each repetition, so these 30 games alone have to record every
    // registered kind.
    for (const KindClass& action : Kinds<LevelRecordingActionData>::Table().All().classes)
        EXPECT_TRUE(recorded.contains(action.id)) << action.id << " was never recorded";
}
