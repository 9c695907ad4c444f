/*
 * Lets a developer load a heap, print it, tap its pieces or have it played to the end from the
 * console. Taps go through the real pointer: HeapPlayer finds a piece on the board, and the driver
 * presses at the matching point of the window. The routines run over many steps, so they ask the
 * driver for the attempt again after each wait. Printing and Solve() read the shared PlayedHeap
 * instead, which can outlast the attempt.
 */
#include "HeapCommands.h"

#include "TripleMatch.h"
#include "TripleMatchAttempt.h"
#include "engine/input/input.h"
#include "foundation/console/commands.h"
#include "foundation/console/record_file.h"
#include "foundation/text/format.h"
#include "minigames/frame/view/MinigameFlowRunner.h"
#include "minigames/frame/view/MinigamePlayCommand.h"
#include "minigames/heap/HeapPlayer.h"

#include <algorithm>
#include <cmath>

namespace heap {
namespace {
const char* NameOfState(GameState state) {
    // The state's number is the index, so the words must stay in the order of GameState's values,
    // and a new state needs a word here.
    static constexpr const char* words[] = {"playing", "full", "late", "won"};
    return words[int(state)];
}

std::string SecondsLeft(const TripleMatchGameBoard& board) {
    // Rounds up, so 0.2 seconds still show as 1, and 0 means that the time is over.
    return board.InfiniteTime() ? "-" : std::to_string(int(std::ceil(board.TimeLeft())));
}

void Print(const TripleMatchGameBoard& board) {
    PrintLine(Format("state {0}", NameOfState(board.GetState())));
    PrintLine("time " + SecondsLeft(board));
    for (const Goal& goal : board.Goals().IterateGoals())
        PrintLine(Format("goal {0} {1}", goal.PieceId, goal.CountRemaining));
    std::string tray = "tray";
    for (int slot = 0; slot < CollectionArea::numSlots; ++slot) {
        const CollectedPiece* const piece = board.Collection().PieceIn(slot);
        // An empty compartment gets a dash, so a word's place in the line tells its slot.
        tray += " " + (piece ? std::string(piece->PieceId()) : "-");
    }
    PrintLine(tray);
    // Goes through the kinds and not the pieces, which gives a fixed order and one line for each
    // kind. Kinds with no pieces left are omitted.
    for (const PieceKind& kind : AllPieceKinds())
        if (const auto count = std::ranges::count_if(
                board.AllPieces(), [&](const auto& piece) { return piece->ID() == kind.id; }))
            PrintLine(Format("heap {0} {1}", std::string(kind.id), int(count)));
}

// Plays the current level. After each wait, call Attempt() again, because the attempt may have been
// destroyed.
struct HeapDriver {
    Commands& commands;
    // A reference, so a copied driver still sees the flow that is running at the moment.
    const MinigameInPlay& inPlay;

    // Returns null if nothing is being played, or if the attempt belongs to another minigame.
    TripleMatchAttempt* Attempt() const {
        return inPlay.flow ? dynamic_cast<TripleMatchAttempt*>(inPlay.flow->CurrentAttempt())
                           : nullptr;
    }
    // Reaches things through the window, as a finger does.
    HeapPlayer Player() const {
        // The caller must have checked that there is an attempt. The player refers to it, so it
        // mustn't be kept across a wait.
        TripleMatchAttempt& attempt = *Attempt();
        return HeapPlayer(attempt.Board(), [&attempt](Vector3 floor) {
            return attempt.RayThrough(attempt.ToScreen(floor));
        });
    }
    void Press(const HeapPlayer::Reachable& piece) const {
        input.MovePointer(Attempt()->ToScreen(piece.floorPoint));
        input.PressButton(PointerButton::Left);
    }
};

// The press and the release happen in different steps, and the last wait gives the release a step
// of its own before the caller goes on.
Routine Tap(HeapDriver hand, HeapPlayer::Reachable piece) {
    hand.Press(piece);
    co_yield NextStep;
    input.PressButton(PointerButton::Left, false);
    co_yield NextStep;
}

// Waits a little first, because a tutorial step may still be opening.
Routine TapKind(HeapDriver hand, std::string kind) {
    constexpr int mostFrames = 60;
    for (int i = 0; i < mostFrames && hand.Attempt(); ++i) {
        // After 60 steps it tries the tap anyway, and the count of pieces below shows whether it
        // worked.
        if (hand.Attempt()->Board().TapDetector().Enabled) break;
        co_yield NextStep;
    }
    if (!hand.Attempt()) co_return;
    const auto reachable = hand.Player().FindReachable();
    // Takes the first match, so it's the nearest only as long as FindReachable() lists the nearest
    // first.
    const auto nearest = std::ranges::find(
        reachable, kind, [](const auto& one) { return std::string(one.piece->ID()); });
    if (nearest == reachable.end()) {
        hand.commands.Fail(Format("There is no \"{0}\" that a finger can reach", kind));
        co_return;
    }
    const std::size_t before = hand.Attempt()->Board().AllPieces().size();
    co_yield Tap(hand, *nearest);
    // Waits at least one step before it looks at the shelf. If the attempt has gone by then,
    // nothing is reported as a failure.
    do co_yield NextStep;
    while (hand.Attempt() && hand.Attempt()->Board().Collection().IsAnimating());
    if (hand.Attempt() && hand.Attempt()->Board().AllPieces().size() == before)
        hand.commands.Fail(Format("The shelf didn't take the \"{0}\"", kind));
}

// Shares ownership of the heap, so the result can still be printed when the attempt has been
// destroyed.
Routine Solve(HeapDriver hand, std::shared_ptr<PlayedHeap> played, float seconds) {
    float next = played->seconds;
    // The wait is in the loop's header, so that "continue" waits too. The state is tested before
    // the attempt, so a finished heap isn't reported as one that was abandoned.
    for (; played->board.GetState() == GameState::Playing; co_yield NextStep) {
        if (!hand.Attempt()) {
            hand.commands.Fail("The heap isn't being played any more");
            co_return;
        }
        if (played->board.Paused) {
            hand.commands.Fail("The heap is paused");
            co_return;
        }
        if (played->seconds < next) continue;
        // Counts from the time when the tap was due, so small delays don't add up: due at 3 and
        // noticed at 3.02, with 1.5 between taps, the next is due at 4.5. If it's already 6, the
        // next is due at 6, and missed taps aren't made up for.
        next = std::max(next + seconds, played->seconds);
        if (const auto best = hand.Player().FindBest()) co_yield Tap(hand, *best);
    }
    PrintLine(Format("{0} {1}", NameOfState(played->board.GetState()), SecondsLeft(played->board)));
}

std::vector<std::string> KindsOfPieces() {
    std::vector<std::string> ids;
    for (const PieceKind& kind : AllPieceKinds()) ids.emplace_back(kind.id);
    return ids;
}
}  // namespace

// The commands keep references to all of these arguments, which must outlive them. They don't
// refer to the HeapCommands object itself.
HeapCommands::HeapCommands(Commands& commands, TripleMatch& minigame, MinigameInPlay& inPlay,
                           LumoraMinigamesFlowsFactory& flowsFactory,
                           const MinigamesVisitServices& visitServices) {
    const HeapDriver hand{commands, inPlay};
    commands.Add("Heap.Load", "Plays a heap from a level's file", {{"file"}},
                 [&](std::string file) -> Routine {
                     auto level = ReadRecordFile<TripleMatchLevel>(file);
                     if (level)
                         return PlayMinigameLevel(
                             &commands, &visitServices, &inPlay,
                             flowsFactory.CreateFlow(minigame.CreateFlow(std::move(*level))));
                     commands.Fail(level.error());
                     return {};
                 });
    commands.Add("Heap.Print", "Prints the state of the latest heap", [&] {
        if (!minigame.Latest()) return commands.Fail("No heap has been played yet");
        Print(minigame.Latest()->board);
    });
    commands.Add("Heap.Tap",
                 "Taps the nearest thing of a kind, and waits until nothing moves on the shelf",
                 {{"kind", KindsOfPieces}}, [hand](std::string kind) -> Routine {
                     // The lambda isn't a routine itself. It passes copies to one, which keeps
                     // them for as long as it runs.
                     if (hand.Attempt()) return TapKind(hand, std::move(kind));
                     hand.commands.Fail("No heap is being played");
                     return {};
                 });
    commands.Add("Heap.Solve", "Plays on to the end, with this many seconds between taps",
                 {{"seconds"}}, [hand, &minigame](std::optional<float> seconds) -> Routine {
                     // Without a number it waits 1.5 seconds between taps, and 0 or less is raised
                     // to 0.1.
                     constexpr float usual = 1.5f, least = 0.1f;
                     if (hand.Attempt())
                         return Solve(hand, minigame.Latest(),
                                      std::max(seconds.value_or(usual), least));
                     hand.commands.Fail("No heap is being played");
                     return {};
                 });
}
}  // namespace heap
