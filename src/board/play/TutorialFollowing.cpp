/*
 * Drives a tutorial by doing what each step expects from the player. DoSteps waits until an action
 * is expected, lets DoExpectedAction carry it out, then waits until the tutorial's progress shows
 * a change. The loop ends with the tutorial, or at the first step that fails or has no visible
 * effect.
 */
#include "TutorialFollowing.h"

#include "board/boosters/IBoosterSystem.h"
#include "board/game/SwapTutorialSystem.h"
#include "board/level/TutorialDefinition.h"
#include "board/tutorials/AllowedMoves.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <expected>

namespace {
SwapTutorialSystem& TutorialOf(const PlayedGame& game) {
    return *game.Facade().GetSystem<SwapTutorialSystem>();
}

using Done = std::expected<std::string, std::string>;  // what was done, or why it's impossible

// Only moves on the input's white list are considered. Both failures come back as text, which
// DoSteps turns into the problem of the step.
Done MakeMove(PlayedGame& game) {
    GameBoard& board = game.Board();
    const auto move = FindAllowedMove(board, board.Input().InputWhiteList());
    if (!move) return std::unexpected("no possible move is allowed");
    if (auto played = game.Play(*move); !played) return std::unexpected(played.error());
    return " " + ToText(*move);
}

IBoosterSystem& Boosters(const PlayedGame& game) {
    return *game.Facade().GetSystem<IBoosterSystem>();
}

// Raises the same events as BoosterUtility, because TutorialStepBoosterLogic waits for them.
Done ChooseBooster(const PlayedGame& game, const std::string& id) {
    IBoosterSystem& boosters = Boosters(game);
    const IBoardBooster* const booster = boosters.TryGetBooster(id);
    boosters.BoosterFlowStarted.Raise();
    boosters.OnBoosterPlacementFlowStarted.Raise(booster);
    // A booster that needs no position goes off at once, and the zero coordinate only fills the
    // parameter. Others are triggered later by PlaceBooster.
    if (!booster->RequiresPosition()) boosters.TriggerBooster(id, Coord::Zero);
    return " " + id;
}

Done PlaceBooster(const PlayedGame& game, const TutorialStepBooster& step) {
    // The input mask takes precedence over the focused cells. With a mask of (3,4) and (3,5) the
    // booster goes to (3,4), and the line ends in "3 4".
    const Coord at = !step.inputMask.empty()      ? step.inputMask.front()
                     : !step.focusedCells.empty() ? step.focusedCells.front()
                                                  : Coord::Zero;
    Boosters(game).TriggerBooster(step.boosterId, at);
    return Format(" {0} {1} {2}", step.boosterId, at.x, at.y);
}

Done DoExpectedAction(PlayedGame& game, const TutorialProgress& progress) {
    switch (progress.expectedAction) {
        case TutorialAction::Touch: ++frameClock.pointerPresses; return "";
        case TutorialAction::Move: return MakeMove(game);
        case TutorialAction::ChooseBooster:
            // The step must be a TutorialStepBooster here: a cast to a reference throws if it is
            // anything else.
            return ChooseBooster(
                game, dynamic_cast<const TutorialStepBooster&>(*progress.step).boosterId);
        case TutorialAction::PlaceBooster:
            return PlaceBooster(game, dynamic_cast<const TutorialStepBooster&>(*progress.step));
        case TutorialAction::None: break;
    }
    return "";
}

// Gives up after a while: something above the board may take the touches, or the board may never
// settle.
Routine WaitUntilActionTakesEffect(SwapTutorialSystem* tutorial, EnumeratorResult<bool> isSeen) {
    constexpr int mostTicks = 500;
    const int number = tutorial->Progress().number;
    const TutorialAction deed = tutorial->Progress().expectedAction;
    for (int ticks = 0; ticks < mostTicks && !isSeen; ++ticks) {
        co_yield NextStep;
        // Either change is enough: another step, or another expected action within the same step.
        isSeen.value =
            tutorial->Progress().number != number || tutorial->Progress().expectedAction != deed;
    }
}

Routine WaitUntilActionIsExpected(SwapTutorialSystem* tutorial) {
    // This also ends when the tutorial does, so callers have to check HasActiveTutorial before
    // they act.
    while (tutorial->HasActiveTutorial() &&
           tutorial->Progress().expectedAction == TutorialAction::None)
        co_yield NextStep;
}

}  // namespace

// The callback and the result are taken by value, so they live on in the routine after DoAllSteps
// has returned. The game is only a pointer and must outlive the routine.
static Routine DoSteps(PlayedGame* game, std::function<void(std::string_view)> tell,
                       EnumeratorResult<std::string> problem) {
    SwapTutorialSystem* const tutorial = &TutorialOf(*game);
    for (co_yield WaitUntilActionIsExpected(tutorial); tutorial->HasActiveTutorial();
         co_yield WaitUntilActionIsExpected(tutorial)) {
        const TutorialProgress progress = tutorial->Progress();
        // The id is read before the action, which may already move the tutorial on.
        const std::string step(Kinds<TutorialStepData>::IdOf(*progress.step));
        const Done done = DoExpectedAction(*game, progress);
        if (done) tell(step + *done);
        EnumeratorResult<bool> isSeen;
        // A failed action skips the wait, so isSeen stays unset and the code below reports the
        // error. The wait gets a copy of isSeen that shares its value.
        if (done) co_yield WaitUntilActionTakesEffect(tutorial, isSeen);
        if (isSeen) continue;
        problem.value =
            step + ": " + (done ? "something prevents the player from doing this" : done.error());
        co_return;
    }
}

Routine TutorialFollowing::WaitUntilInputIsExpected(PlayedGame& game) {
    return WaitUntilActionIsExpected(&TutorialOf(game));
}

Routine TutorialFollowing::DoAllSteps(PlayedGame& game, std::function<void(std::string_view)> tell,
                                      EnumeratorResult<std::string> problem) {
    return DoSteps(&game, std::move(tell), std::move(problem));
}
