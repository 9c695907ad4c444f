/*
 * Adds the console commands for power pieces, boosters, water, puzzles and tracing, and the
 * routines behind them. Placing a piece is finished within the command, whereas boosters, puzzle
 * touches and detonations return routines that run the current game. Those routines check
 * afterwards that the same game is still current. A trace belongs to this object rather than to a
 * game: once Trace has opened a file, TraceTick, which is connected to each new board, keeps
 * writing to it.
 */
#include "BoardCommands.h"
#include "BoardReport.h"
#include "PuzzleHand.h"
#include "board/attacks/Power.h"
#include "board/game/HitMap.h"
#include "board/game/StateHash.h"
#include "board/power/IPowerPieceUtility.h"
#include "board/regions/Held.h"
#include "board/systems/BoardTime.h"
#include "foundation/console/commands.h"

#include <fstream>

void BoardCommands::AddPowerCommands() {
    commands_.Add(
        "Board.HitMap",
        "Prints which cells were hit since the last move: first the order, then how often", [this] {
            // The hit map exists whenever there is a game, since PlayTutorial and DropGame set and
            // clear both together.
            if (HasBoard()) PrintLine(hits_->Order() + "\n\n" + hits_->CountsAsText());
        });
    commands_.Add("Board.Held", "Prints what keeps the board from being stable", [this] {
        if (!HasBoard()) return;
        const std::string held = ListHeldPieces(game_->Board());
        PrintLine(held.empty() ? "nothing is held" : held);
    });
    commands_.Add("Board.Trace",
                  "Writes the board's hash to a file after each tick, also for later boards",
                  {{"file"}}, [this](std::string file) { Trace(file); });
    commands_.Add("Board.Place", "Places a power piece on a suitable cell", {{"id"}},
                  [this](std::string id) {
                      if (HasBoard()) PlacePowerPiece(id);
                  });
    commands_.Add("Board.Targets",
                  "Prints what each cell is worth to a seeker, which may carry a power piece",
                  {{"id"}}, [this](std::optional<std::string> id) {
                      // An id is checked before the report, because BoardReport::Targets
                      // dereferences its definition. No id means a seeker that carries nothing.
                      if (HasBoard() && (!id || IsPowerPiece(*id)))
                          PrintLine(BoardReport::Targets(game_->Board(), id.value_or("")));
                  });
    commands_.Add("Board.Booster", "Uses a booster for free, and runs the board until it's stable",
                  {{"id"}, {"x"}, {"y"}},
                  [this](std::string id, std::optional<int> x, std::optional<int> y) {
                      if (x && !y) return commands_.Fail("A cell needs two numbers"), Routine();
                      return UseBooster(id, x ? std::optional(Coord{*x, *y}) : std::nullopt);
                  });
    commands_.Add("Board.Water",
                  "Prints the water: current, possible and collected amount; amount in each cell; "
                  "pipes and puzzles",
                  [this] {
                      if (HasBoard()) PrintLine(BoardReport::Water(game_->Board()));
                  });
    commands_.Add("Board.Turn", "Turns the drum in this cell, in degrees anticlockwise",
                  {{"x"}, {"y"}, {"degrees"}}, [this](int x, int y, float degrees) {
                      return HasCell({x, y})
                                 ? RunOrFail(PuzzleHand::Turn(game_->Board(), {x, y}, degrees))
                                 : Routine();
                  });
    commands_.Add("Board.Pull", "Pulls a pin; the first is 1", {{"x"}, {"y"}, {"pin"}},
                  [this](int x, int y, int pin) {
                      return HasCell({x, y})
                                 ? RunOrFail(PuzzleHand::Pull(game_->Board(), {x, y}, pin))
                                 : Routine();
                  });
    commands_.Add("Board.Detonate", "Sets off all power pieces, one after another",
                  [this] { return HasBoard() ? Detonate() : Routine(); });
}

void BoardCommands::Trace(const std::string& file) {
    // Replaces an earlier trace, and empties the file if it exists.
    trace_ = std::make_shared<std::ofstream>(file);
    if (!*trace_) commands_.Fail("Can't write to " + file);
}

void BoardCommands::TraceTick() {
    GameBoard& board = game_->Board();
    // Each line is flushed, so the file is complete up to the last tick even if the program stops
    // abruptly. Comparing the traces of two runs gives the first tick at which they differ.
    if (trace_) *trace_ << board.FrameCount() << ' ' << StateHash(board) << std::endl;
}

bool BoardCommands::IsPowerPiece(const std::string& id) {
    // An unknown id has no definition and fails in the same way as a piece without Power.
    const auto* const definition = game_->Board().Pieces().Definitions().Get(id);
    if (definition && definition->HasComponent<Power>()) return true;
    commands_.Fail("\"" + id + "\" isn't a power piece");
    return false;
}

Routine BoardCommands::UseBooster(const std::string& id, std::optional<Coord> target) {
    if (!HasBoard()) return {};
    if (const auto used = game_->UseBooster(id, target); !used)
        return commands_.Fail(used.error()), Routine();
    return Settle();
}

Routine BoardCommands::RunOrFail(std::expected<Routine, std::string> hand) {
    if (hand) return RunTouch(std::move(*hand));
    std::string& reason = hand.error();
    reason[0] = char(std::toupper(reason[0]));
    return commands_.Fail(reason), Routine();
}

// Ends with the touch itself and doesn't wait until the board is stable, unlike UseBooster.
Routine BoardCommands::RunTouch(Routine hand) {
    const auto game = game_;
    co_yield game->RunOnBoard(std::move(hand));
    CheckBoardStillRuns(game);
}

namespace {
// Animates nothing: the routine is empty, so placing a piece has no animation to wait for.
struct NoAnimation final : IPlacePowerPieceAnimation {
    Routine Animate(Coord) override { return {}; }
};
}  // namespace

void BoardCommands::PlacePowerPiece(const std::string& id) {
    if (!IsPowerPiece(id)) return;
    auto& utility = *game_->Board().GetSystem<IPowerPieceUtility>();
    Cell* const cell = utility.GetCellWithReplaceablePiece();
    if (!cell) return commands_.Fail("There is no cell where a power piece can be placed");
    NoAnimation animation;
    // The routine is stepped to its end at once, so the piece is in place when the command
    // returns, and this loop doesn't tick the board in between. The animation is declared first so
    // that it outlives the fiber that uses it.
    Fiber placing(utility.PlacePowerPieceOfType(id, animation, cell), FiberBucket::Manual);
    while (placing.Step()) continue;
}

// Sets off a power piece every half second, as Aftermath does after a level is won.
static Routine DetonateAll(GameboardFacade* board, EnumeratorResult<bool> settled) {
    // A limit for boards that keep producing power pieces; without it the loop might not end.
    constexpr int mostPieces = 10'000;
    // Rounded down to whole ticks: with ticks of 0.02 seconds it would be 25.
    const int ticksBetween = int(0.5f / BoardTime::DeltaTime());
    for (int pieces = 0; pieces < mostPieces && !settled; ++pieces) {
        const bool hasHitOne = board->PowerPieceUtility()->TryDetonateAPowerPiece();
        for (int ticks = 0; ticks < ticksBetween; ++ticks) co_yield NextStep;
        // Finding no power piece isn't enough, because the board may still be moving and produce
        // new ones. It counts as settled only if it's also stable after the wait.
        settled.value = !hasHitOne && board->IsBoardStable();
    }
}

Routine BoardCommands::Detonate() {
    EnumeratorResult<bool> settled;
    const auto game = game_;
    co_yield game->RunOnBoard(DetonateAll(&game->Facade(), settled));
    if (CheckBoardStillRuns(game) && !settled) commands_.Fail("The board doesn't settle");
}
