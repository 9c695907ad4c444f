/*
 * Plays moves, boosters, move files and recordings on a board. The routines advance by one step
 * per tick, so they have to be run by RunOnBoard, which also makes the board's time pass for them.
 * Single moves and boosters take effect within the call and report a refusal as text. On a visible
 * board, the routine is stepped by the board's ticks, while a second one watches the frames and
 * notices when the routine has ended, the board is gone or the ticks stay away.
 */
#include "PlayedGame.h"

#include "LevelRecordingPlayer.h"
#include "PuzzleHand.h"
#include "board/boosters/BoosterUtility.h"
#include "board/boosters/IBoosterSystem.h"
#include "board/hints/IHintSystem.h"
#include "board/matching/PlayMove.h"
#include "foundation/fibers/fiber.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

// The two handlers work together. A move sets hasMoved_, and the first tick that then ends with a
// stable board raises SettledAfterMove. Several moves before that give a single event.
PlayedGame::PlayedGame(GameboardFacade& facade)
    : facade_(facade),
      madeMove_(
          Board().Input().MadeMove.Connect([this](const SwapInputInfo&) { hasMoved_ = true; })),
      ticked_(Board().TickEnds.Connect([this] {
          if (!hasMoved_ || !facade_.IsBoardStable()) return;
          // Cleared before the event, so that a move made by a listener counts as a new one.
          hasMoved_ = false;
          SettledAfterMove.Raise();
      })) {}

bool PlayedGame::IsSettled() const {
    const auto* const hints = facade_.GetSystem<IHintSystem>();
    // Without a hint system, there is no search to wait for, and a stable board is enough.
    return facade_.IsBoardStable() && !(hints && hints->IsSearching());
}

// ---------------------------------------------------------------- over time
Routine PlayedGame::RunTicks(int count) {
    for (; count > 0; --count) co_yield NextStep;
}

Routine PlayedGame::Settle(EnumeratorResult<bool> settled, int mostTicks) {
    // Play uses the same result for all its lines, so the value of the previous wait must go. The
    // check follows the tick, so even a board that is settled already runs for one.
    settled.value = false;
    for (; mostTicks > 0 && !settled; --mostTicks) {
        co_yield NextStep;
        settled.value = IsSettled();
    }
}

Routine PlayedGame::Play(std::vector<MoveLine> lines, EnumeratorResult<std::string> problem) {
    EnumeratorResult<bool> settled;
    for (const MoveLine& line : lines) {
        // A line with a tick doesn't wait for the board to settle. If its tick has passed, it's
        // played at once: "@120" at tick 150 doesn't wait.
        if (line.tick)
            while (Board().FrameCount() < *line.tick) co_yield NextStep;
        else if (!IsSettled()) {
            co_yield Settle(settled);
            if (!settled) {
                problem.value = Format("line {0}: the board never settles", line.number);
                co_return;
            }
        }
        const bool isPuzzle = line.action == MoveLine::Turn || line.action == MoveLine::Pull;
        const bool isMove = line.action == MoveLine::Move || line.action == MoveLine::UseBooster;
        // Ending here isn't a problem, so the problem stays empty. Lines that add moves aren't
        // stopped, and one placed before the next move can continue a lost game.
        if ((isMove || isPuzzle) && IsDecided()) co_return;
        if (isPuzzle) {
            auto hand = line.action == MoveLine::Turn
                            ? PuzzleHand::Turn(Board(), *line.target, line.degrees)
                            : PuzzleHand::Pull(Board(), *line.target, line.pin);
            if (!hand) {
                problem.value = Format("line {0}: {1}", line.number, hand.error());
                co_return;
            }
            // Turning and pulling take several ticks, so they run as a routine here and don't go
            // through Execute.
            co_yield std::move(*hand);
            continue;
        }
        if (const auto done = Execute(line); !done) {
            problem.value = done.error();
            co_return;
        }
    }
    co_yield Settle(settled);
    if (!settled) problem.value = "the board never settles";
}

Routine PlayedGame::Replay(LevelRecording recording, Pauses pauses, EnumeratorResult<bool> ended) {
    LevelRecordingPlayer player(Board(), std::move(recording));
    player.skipEmptyPortions = pauses == Pauses::Skip;
    // Ends a replay that would go on forever. If the last recorded tick is 5,000, the player is
    // stopped once the board reaches tick 105,000.
    const int mostTicks = player.FinalTick() + 100'000;
    co_yield FiberHelper::RunWhile(player.Run(), [&] { return Board().FrameCount() < mostTicks; });
    ended.value = !player.NextStep() && IsSettled();
    if (!ended) co_yield Settle(ended);
}

// ---------------------------------------------------------------- moves
std::expected<void, std::string> PlayedGame::Play(const SwapInputInfo& move) {
    const BoardInput& input = Board().Input();
    // Must be asked before the move is made, because the move can change what the tutorial allows.
    const bool isTaught = facade_.IsPlayingTutorial() && !input.IsInputAllowed(move);
    const MoveResult end = PlayMove(Board().Input(), move, MoveSource::Player);
    // Any other result counts as a move that was made.
    if (end != MoveResult::NoMatch && end != MoveResult::Refused) return {};
    return std::unexpected(Format(
        "\"{0}\": {1}", ToText(move),
        isTaught ? "the tutorial asks for something else" : ExplainRefusedMove(input, move, end)));
}

// Must match the checks in BoosterUtility::Use. Otherwise, commands can do what players can't.
static std::string FindBoosterProblem(GameBoard& board, const std::string& id,
                                      std::optional<Coord> target) {
    const auto& boosters = *board.GetSystem<IBoosterSystem>();
    const IBoardBooster* const booster = boosters.TryGetBooster(id);
    if (!booster) return Format("There is no booster \"{0}\"", id);
    if (!boosters.IsBoosterAllowed(id)) return Format("\"{0}\" isn't allowed now", id);
    if (BoosterUtility::IsNotCollectingGoalsAnymore(board)) return "The level is won";
    if (board.MovesTracker().CurrentMoves() < 1) return "No moves are left";
    if (booster->RequiresPosition() && !target) return Format("\"{0}\" needs a cell", id);
    if (!booster->CanRunAt(board, target.value_or(noBoosterTarget)))
        return Format("\"{0}\" can't be used at {1} {2}", id, target->x, target->y);
    return "";
}

std::expected<void, std::string> PlayedGame::UseBooster(const std::string& id,
                                                        std::optional<Coord> target) {
    if (const std::string reason = FindBoosterProblem(Board(), id, target); !reason.empty())
        return std::unexpected(reason);
    // Uses the same replacement for a missing target as the check with CanRunAt, so that the check
    // and the use are about the same place.
    Board().GetSystem<IBoosterSystem>()->TriggerBooster(id, target.value_or(noBoosterTarget));
    return {};
}

// For actions that are done within one call. The line must not be a turn or a pull; Play has
// handled those before. Adds the line number to the reason for a refusal.
std::expected<void, std::string> PlayedGame::Execute(const MoveLine& line) {
    IBoardInput& input = facade_.BoardInput();
    switch (line.action) {
        case MoveLine::AddMoves: facade_.AddMoves(line.moves); return {};
        case MoveLine::CloseInput: input.DisableInput(); return {};
        case MoveLine::OpenInput: input.EnableInput(); return {};
        case MoveLine::Turn:
        case MoveLine::Pull:
        case MoveLine::Move:
        case MoveLine::UseBooster: break;
    }
    auto made =
        line.action == MoveLine::Move ? Play(line.move) : UseBooster(line.booster, line.target);
    if (!made) return std::unexpected(Format("line {0}, {1}", line.number, made.error()));
    return {};
}

// ---------------------------------------------------------------- shown boards
ShownGame::ShownGame(GameboardFacade& facade)
    : PlayedGame(facade),
      ended_(Board().OnDestroy.Connect([isOver = isOver_](IGameBoard&) { *isOver = true; })) {}

// Runs the attempt for a step to get its result. State() may be a frame old, and some attempts
// never set it.
std::optional<BoardState> ShownGame::Outcome() const {
    EnumeratorResult<BoardState> result;
    // A single step is enough to ask for the result. The fiber is in the Manual bucket and is
    // stepped just here, and it's gone at the end of the statement.
    Fiber(Facade().LevelAttempt().RunAttempt(result), FiberBucket::Manual).Step();
    return result.value == BoardState::Running ? std::nullopt : std::optional(result.value);
}

namespace {
// The state of one run, shared between WaitFor, which owns it, and the handler that steps the
// fiber on each tick.
struct BoardRun {
    Fiber fiber{FiberBucket::Manual};
    Connection steps;
    float secondsWithoutTick = 0;
};

// Follows the program's frames, not the board's ticks, as it must notice when the ticks stop. The
// flags are shared pointers, so they stay valid even if the ShownGame is destroyed in the
// meantime.
Routine WaitFor(std::shared_ptr<BoardRun> leading, std::shared_ptr<bool> isOver,
                std::shared_ptr<bool> stoodStill) {
    constexpr float patience = 3;  // seconds; a running board ticks in nearly every frame
    // Drops the routine and its connection however the wait ends, also if it's stopped from
    // outside. Otherwise, the board would keep stepping the routine.
    co_yield OnExit([leading] { *leading = {}; });
    for (*stoodStill = false; !leading->fiber.IsTerminated() && !*isOver && !*stoodStill;) {
        co_yield NextStep;
        // The handler in RunOnBoard sets this back to 0 at each tick, so just an unbroken pause
        // adds up. At 60 frames a second, the wait gives up after about 180 frames without a tick.
        leading->secondsWithoutTick += frameClock.step;
        *stoodStill = leading->secondsWithoutTick > patience;
    }
    co_yield NextStep;  // shows the end to code that only checks the board once a frame
}
}  // namespace

// Connects at once, so that the routine doesn't miss the next tick.
Routine ShownGame::RunOnBoard(Routine routine) {
    // This method has no co_yield of its own, so its body runs during the call. Inside WaitFor,
    // connecting would have to wait for that routine's first step.
    const auto leading = std::make_shared<BoardRun>();
    leading->fiber.Start(std::move(routine));
    // Captures a plain pointer, because a shared one would make the run own a handler that owns
    // the run, and neither would be freed.
    leading->steps = Board().TickBegins.Connect([led = leading.get()] {
        led->secondsWithoutTick = 0;
        led->fiber.Step();
    });
    return WaitFor(leading, isOver_, hasStoppedTicking_);
}
