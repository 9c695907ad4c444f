/*
 * Checks which piece the standard rules spawn in a cell and in which colour, and how pieces are
 * replaced after a delay. Rules bundles a board with hand-made goals, settings and spawners, and
 * calls the spawning rules directly instead of waiting for the board to tick. Tests change these
 * members between calls, and the rules see the changes at once. Random choices are checked against
 * a second generator from the same board, which must be drawn from in step with the rules.
 */
#include "board/AuthoredDifficulty.h"
#include "board/BoardFrom.h"
#include "board/goals/DisabledGoalsTracker.h"
#include "board/spawning/DynamicDifficultyAdjustmentSystem.h"
#include "board/spawning/IPiecesReplacer.h"
#include "board/spawning/MockedDynamicDifficultyAdjustment.h"
#include "board/spawning/SpawningSettings.h"
#include "board/spawning/StandardSpawningRules.h"
#include "foundation/log/recorded_log.h"
#include "foundation/random/random.h"

#include <gtest/gtest.h>

namespace {
struct Goal final : IGoalData {
    Goal(std::string piece, int amountLeft) : piece(std::move(piece)), amountLeft(amountLeft) {}
    const std::string& PieceId() const override { return piece; }
    MatchColors Colors() const override { return MatchColors::None; }
    int GoalAmountLeft() const override { return amountLeft; }
    int GoalHealthLeft() const override { return amountLeft; }
    bool IsCollectItemGoal() const override { return true; }
    bool HasSpecialCountingRules() const override { return false; }
    bool IsGoalComplete() const override { return amountLeft == 0; }
    bool IsMatch(std::string_view pieceId, MatchColors) const override { return pieceId == piece; }
    bool CellContributesTowardsActiveGoal(const Cell&) const override { return false; }

    std::string piece;
    int amountLeft;
};

struct Goals final : DisabledGoalsTracker {
    const std::vector<std::unique_ptr<IGoalData>>& CollectGoals() const override { return goals; }
    bool CompletedAllGoals() override { return completed; }
    // Whatever piece is asked about, the first goal answers, so a test whose spawners depend on a
    // reached goal has to add one before it spawns.
    bool IsGoalReached(std::string_view, MatchColors) const override {
        return goals[0]->IsGoalComplete();
    }

    std::vector<std::unique_ptr<IGoalData>> goals;
    // Set by hand and independent of the amounts in goals.
    bool completed = false;
};

// The spawning rules of a level, and a board on which nothing happens by itself.
struct Rules {
    Rules(Board itsBoard, const std::vector<SpawnerOf>& spawners) : board(std::move(itsBoard)) {
        for (const auto& [pieceId, colour, weight] : spawners) {
            Spawner& spawner = configuration.spawners.emplace_back();
            spawner.pieceId = pieceId;
            spawner.weight = weight;
            auto state = std::make_unique<ColorableState>();
            state->SetColors(colour);
            if (pieceId == "n") spawner.pieceStates.push_back(std::move(state));
        }
        Begin(LevelType::Normal);
    }

    // Builds new rules over the same board, goals, settings and spawners, so a test can repeat a
    // spawn in another type of level. What the former rules had remembered is gone.
    void Begin(LevelType type) {
        rules.emplace(board, goals, settings, configuration,
                      StandardSpawningRulesOverrider(type, board->MovesTracker()),
                      std::make_unique<MockedDynamicDifficultyAdjustment>());
    }

    Piece* TrySpawnAt(Coord at) {
        Piece* piece = nullptr;
        rules->TrySpawnAt(*board->Cells().GetAll(at), piece);
        return piece;
    }

    // The ids of the pieces that are spawned in this cell one after another, "-" for none.
    std::string Spawn(int pieces, Coord at = {0, 0}) {
        std::string ids;
        for (int i = 0; i < pieces; ++i) {
            Piece* const piece = TrySpawnAt(at);
            ids += piece ? piece->Definition().id : "-";
            // Taking the piece off again frees the cell for the next round and keeps the number of
            // pieces on the board unchanged. Limits that look at the board therefore don't fill up
            // during a call, but those that count spawns do.
            if (piece) board->Pieces().Remove(*piece);
        }
        return ids;
    }

    Board board;
    SpawningConfiguration configuration;
    Goals goals;
    SpawningSettings settings;
    // Last, because it works with the members above and has to be destroyed before them. For the
    // same reason a Rules object should stay where it was built.
    std::optional<StandardSpawningRules> rules;
};
}  // namespace

// ---------------------------------------------------------------- which piece
TEST(StandardSpawningRules, DrawByWeight) {
    Rules level(BoardFrom({".1\n\n1 = [CTSO{\"sp\":[{\"pid\":\"b\"}],\"ex\":[\"h\"]}]"}),
                {{"h"}, {"v", MatchColors::None, 3}});
    // This generator yields the same numbers as the one inside the rules, as long as both are
    // drawn from equally often. The weights 1 and 3 make a range of 4, in which a draw up to 1
    // means h and anything above it v. In the cell at x = 1, b takes the place of h with the same
    // weight, so the range stays 4.
    const auto random = level.board->CreateRandom();
    for (int i = 0; i < 30; ++i) {
        EXPECT_EQ(level.Spawn(1), random->RangeFloat(0, 4) <= 1 ? "h" : "v");
        EXPECT_EQ(level.Spawn(1, {1, 0}), random->RangeFloat(0, 4) <= 1 ? "b" : "v");
    }
    // With a total weight of 0 the draw is 0 as well, and the first spawner wins each time.
    Rules weightless(BoardFrom({"."}), {{"h", MatchColors::None, 0}, {"v", MatchColors::None, 0}});
    EXPECT_EQ(weightless.Spawn(2), "hh");
}

TEST(StandardSpawningRules, DrawARandomNumberEvenIfNothingSpawns) {
    Rules level(BoardFrom({".."}), {{"h"}, {"v"}});
    for (Spawner& spawner : level.configuration.spawners) spawner.disabledSpawnLocations = {{1, 0}};
    const auto random = level.board->CreateRandom();
    for (int i = 0; i < 10; ++i) {
        EXPECT_EQ(level.Spawn(1, {1, 0}), "-");
        // The failed spawn has used up one random number although there was nothing to choose
        // from. Without this matching draw, the two generators would be out of step for the next
        // comparison.
        random->RangeFloat(0, 0);
        EXPECT_EQ(level.Spawn(1), random->RangeFloat(0, 2) <= 1 ? "h" : "v");
    }
}

TEST(StandardSpawningRules, RespectMaximumAmounts) {
    Rules level(BoardFrom({".hh"}), {{"h"}, {"v"}});
    // Two h are on the board already, so h is blocked from the start. The limit for v counts
    // spawns: after two it is used up, although Spawn has removed both pieces. A move resets it.
    level.configuration.spawners[0].boardCap = 2;
    level.configuration.spawners[1].perMoveCap = 2;
    EXPECT_EQ(level.Spawn(3), "vv-");
    level.board->Input().MadeMove.Raise({});
    EXPECT_EQ(level.Spawn(3), "vv-");
    // Now one h is left, below its limit of 2. As Spawn removes each new h, the count falls back
    // to 1 and the next one may come in too.
    level.board->Pieces().Remove(level.board.At(2, 0));
    EXPECT_EQ(level.Spawn(2), "hh");
}

TEST(StandardSpawningRules, StopWhenTheGoalNeedsNoMore) {
    using enum SpawnerMode;
    const struct {
        std::string_view rule;
        SpawnerMode mode;
        int amountLeft;
        std::string_view board, spawned, inBonusLevel;
    } cases[] = {
        {"goal still open", StopWhenGoalReached, 1, ".hh", "h", "h"},
        {"goal reached", StopWhenGoalReached, 0, "...", "-", "h"},
        {"goal reached, and it doesn't matter", Always, 0, "...", "h", "h"},
        {"not enough on the board", StopWhenEnoughOnBoard, 3, ".hh", "h", "h"},
        {"enough", StopWhenEnoughOnBoard, 2, ".hh", "-", "h"},
        {"the goal needs none", StopWhenEnoughOnBoard, 0, "...", "-", "h"},
    };
    for (const auto& [rule, mode, amountLeft, picture, spawned, inBonusLevel] : cases) {
        Rules level(BoardFrom({picture}), {{"h"}});
        level.configuration.spawners[0].mode = mode;
        level.goals.goals.push_back(std::make_unique<Goal>("h", amountLeft));
        EXPECT_EQ(level.Spawn(1), spawned) << rule;
        // In a bonus level neither mode holds the spawner back, so the last column of the table is
        // h throughout.
        level.Begin(LevelType::Bonus);
        EXPECT_EQ(level.Spawn(1), inBonusLevel) << rule;
    }
}

TEST(StandardSpawningRules, CountScheduledPiecesTowardsTheGoal) {
    const BoardAssets assets =
        AssetsWith("pair: { IncreaseOtherPieceGoalCounter: { otherPiece: \"h\", amount: 2 } }");
    Rules level(BoardFrom({".h1", "", "1 = pair"}, {.assets = &assets}), {{"h"}});
    level.configuration.spawners[0].mode = SpawnerMode::StopWhenEnoughOnBoard;
    // One h lies on the board and the pair counts as two more, which makes 3 of the 4 needed. The
    // scheduled h is the fourth, so the spawner stops. When the replacement is terminated, the
    // count is back at 3 and h may spawn again.
    level.goals.goals.push_back(std::make_unique<Goal>("h", 4));
    auto& replacer = *level.board->GetSystem<IPiecesReplacer>();
    Fiber replacing(replacer.ReplacePieceAfterDelay("h", *level.board.At(1, 0).Cell(), {}, 1),
                    FiberBucket::Manual);
    // The first step runs the fiber up to its wait, which is enough to register the replacement.
    // Nothing else steps it, so the new piece doesn't arrive during the test.
    replacing.Step();
    EXPECT_EQ(level.Spawn(1), "-");
    replacing.Terminate();
    EXPECT_EQ(level.Spawn(1), "h");
}

TEST(PiecesReplacer, PutsPiecesInPlaceOfOthersLater) {
    const Board board = BoardFrom({"R"}, {.goals = {{.pieceId = "stone", .pieceGoal = 1}},
                                          .params = {.enableHintAndShuffleSystem = false}});
    std::string gone;
    // The callback runs between the two halves of the replacement: the old piece is already gone
    // and the new one isn't there yet, hence the "." recorded in gone.
    board->RunLogic(board->GetSystem<IPiecesReplacer>()->ReplacePieceAfterDelay(
        "b", *board.At(0, 0).Cell(), [&] { gone = PictureOf(board); }, 0.1f));
    for (int ticks = 0; ticks < 4; ++ticks) TickOnce(board);
    EXPECT_EQ(PictureOf(board), "R");
    for (int ticks = 0; ticks < 4; ++ticks) TickOnce(board);
    EXPECT_EQ(gone, ".");
    EXPECT_EQ(PictureOf(board), "b");
}

TEST(StandardSpawningRules, GoOnAfterTheLastGoal) {
    Rules level(BoardFrom({"."}), {{"h"}, {"v"}});
    // Once all goals are complete, h drops out because it isn't listed here, and the extra b joins
    // v with twice its weight. In the bonus level below, h is the one spawner left and keeps
    // spawning without being listed.
    level.settings.canSpawnAfterGoalsComplete = {"v"};
    level.settings.additionalTopSpawnersAfterLevelComplete = {{"b", MatchColors::None, 2}};
    level.goals.completed = true;
    EXPECT_EQ(level.Spawn(4), "vvbb");
    level.Begin(LevelType::Bonus);
    level.configuration.spawners.pop_back();
    EXPECT_EQ(level.Spawn(4), "hhhh") << "as long as there are moves";
}

TEST(StandardSpawningRules, SkipPiecesThatCantBeCreated) {
    RecordedLog log;
    Rules level(BoardFrom({"1..\n2..\n\n1 = floor\n2 = floor"}), {{"nobody"}});
    // Both attempts fail, but the log holds a single warning: the same problem isn't reported
    // again for every spawn.
    EXPECT_EQ(level.Spawn(2), "--");
    EXPECT_EQ(
        log.Take(),
        "warning Spawning: Can't spawn the piece \"nobody\" at [0,0]: there is no such piece\n");
    // The cell at [0,0] already holds a floor, and a second one isn't put into it.
    level.configuration.spawners[0].pieceId = "floor";
    EXPECT_EQ(level.Spawn(2), "--");
    level.configuration.spawners[0].pieceId = "block";
    EXPECT_EQ(level.Spawn(1, {2, 0}), "-") << "it would stick out of the board";
    EXPECT_EQ(level.Spawn(1, {1, 0}), "block");
    // The two floors are what remains: failed attempts leave nothing behind, and Spawn removed the
    // block that did fit.
    EXPECT_EQ(level.board->Pieces().Count(), 2u);
}

// ---------------------------------------------------------------- in which colour
TEST(SpawnedColours, CompleteAFormationOnlyWhereAllowed) {
    const struct {
        std::string_view rule, board;
        bool staysRed;
    } cases[] = {
        {"nothing to complete", ".RG", true},
        {"a row of three", ".RR", false},
        {"where the cell allows it", "1RR\n\n1 = [CTSO{\"match\":true}]", true},
    };
    for (const auto& [rule, picture, staysRed] : cases) {
        // Red is the one colour on offer, so a piece that isn't red shows that the rules changed
        // its colour to avoid a match.
        Rules level(BoardFrom({picture}), {{"n", MatchColors::Red}});
        EXPECT_EQ(ColorableState::TryGetColour(level.TrySpawnAt({0, 0})) == MatchColors::Red,
                  staysRed)
            << rule;
    }
}

TEST(SpawnedColours, ComeFromTheLevelsSpawnersForThatPiece) {
    using enum MatchColors;
    Rules level(BoardFrom({".RR"}), {{"n", Red}, {"n", Green}, {"n", Blue}});
    // Red would complete the row and blue is barred from this cell, which leaves green. A piece
    // drawn from the red spawner must therefore switch to green, not to just any colour without a
    // match.
    level.configuration.spawners[2].disabledSpawnLocations = {{0, 0}};
    for (int i = 0; i < 20; ++i) {
        Piece& piece = *level.TrySpawnAt({0, 0});
        EXPECT_EQ(ColorableState::TryGetColour(&piece), Green);
        level.board->Pieces().Remove(piece);
    }
    level.configuration.spawners.resize(1);  // red would match, so any other colour will do
    EXPECT_NE(ColorableState::TryGetColour(level.TrySpawnAt({0, 0})), Red);
}

TEST(SpawnedColours, MakeMatchesOnceTheMovesAreUsedUp) {
    const auto withoutMoves = [](LevelData& level) { level.Edit<LevelBasicData>().moves = 0; };
    Rules level(BoardFrom({".B"}, {.edit = withoutMoves}), {{"n"}});
    // With no moves left, the first three pieces copy the blue neighbour. After that the limit is
    // reached and colours are random again, which the ten later pieces show by not being all
    // alike. A move starts a new run of three, now in the colour spawned last.
    level.settings.forcedColorsPieceLimit = 3;
    const auto spawnColours = [&](int pieces) {
        std::vector<MatchColors> colours;
        for (; pieces > 0; --pieces) {
            Piece& piece = *level.TrySpawnAt({0, 0});
            colours.push_back(ColorableState::TryGetColour(&piece));
            level.board->Pieces().Remove(piece);
        }
        return colours;
    };
    EXPECT_EQ(spawnColours(3), std::vector(3, MatchColors::Blue));
    const auto later = spawnColours(10);
    EXPECT_NE(later, std::vector(10, later[0])) << "each piece gets a new colour";
    level.board->Input().MadeMove.Raise({});
    EXPECT_EQ(spawnColours(3), std::vector(3, later.back())) << "the last colour is kept";
}

// ---------------------------------------------------------------- made easier
TEST(StandardSpawningRules, LetTheSessionMakeALevelEasier) {
    std::shared_ptr<LevelData> level = LevelFromPicture(".RR").value();
    for (const char* const id : {"n", "h"})
        level->Edit<SpawningConfiguration>().spawners.emplace_back().pieceId = id;
    auto red = std::make_unique<ColorableState>();
    red->SetColors(MatchColors::Red);
    level->Edit<SpawningConfiguration>().spawners[0].pieceStates.push_back(std::move(red));
    // Start and cap are both 0, so the full addition applies from the first attempt and can
    // outweigh every ordinary spawner. The curve set next is flat at 1, which always lets a piece
    // complete a formation. Otherwise the rules would give the red piece another colour here.
    auto data = AuthoredDifficulty::ByAttempts(0, 0, 1'000'000);
    data.allowSpawningPieceIntoFormationCurve = Curve::Linear(0, 1, 1, 1);
    const auto authored = std::make_shared<AuthoredDifficulty>();
    authored->attempts = std::make_shared<AttemptsSpawnData>(data);
    const auto easier = MakeDifficulty();
    easier->GetDataRetriever().Override(authored);
    const auto board = RuntimeGameBoardFactory::CreateEngine(GameAssets(), 1, {}, easier.get());
    board->LoadBoard(level);
    board->Start();
    // After one tick the new piece is in place and the finished row hasn't been cleared yet.
    TickOnce(*board);
    EXPECT_EQ(PictureOf(*board), "RRR");
}
