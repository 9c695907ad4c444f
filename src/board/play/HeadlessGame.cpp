#include "HeadlessGame.h"

#include "LevelRecordingPlayer.h"
#include "board/game/RuntimeGameBoardFactory.h"
#include "board/hints/IHintSystem.h"
#include "board/matching/PlayMove.h"
#include "board/model/IBoardStability.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

HeadlessGame::HeadlessGame(std::unique_ptr<GameboardFacade> facade, int ticksPerFrame)
    : ticksPerFrame(ticksPerFrame),
      facade_(std::move(facade)),
      madeMove_(
          Board().Input().MadeMove.Connect([this](const SwapInputInfo&) { hasMoved_ = true; })),
      movesGranted_(Board().MovesTracker().MovesGranted.Connect([this](int) {
          if (Outcome() && *Outcome() != BoardState::CompletedGoals) RunAttempt();
      })) {
    RunAttempt();
}

void HeadlessGame::RunAttempt() { attempt_.Start(facade_->LevelAttempt().RunAttempt(outcome_)); }

std::optional<BoardState> HeadlessGame::Outcome() const {
    if (!attempt_.IsTerminated()) return {};
    return outcome_.value;
}

// ---------------------------------------------------------------- time
void HeadlessGame::RunFrame() {
    const FixedStepBracket frame(frameClock.fixedStep * float(ticksInFrame_));
    ticksInFrame_ = 0;
    FiberCtrl::Step();
    attempt_.Step();
}

void HeadlessGame::Tick() {
    TickOnce(Board());
    Ticked.Raise();
    if (++ticksInFrame_ >= ticksPerFrame) RunFrame();
    if (hasMoved_ && facade_->IsBoardStable()) {
        hasMoved_ = false;
        SettledAfterMove.Raise();
    }
}

bool HeadlessGame::Settle(int mostTicks) {
    for (int ticks = 0; ticks < mostTicks; ++ticks) {
        Tick();
        if (!IsQuiet()) continue;
        RunFrame();  // who looks at settled boards once a frame sees this one
        return true;
    }
    return false;
}

bool HeadlessGame::IsQuiet() const {
    const auto* const hints = facade_->GetSystem<IHintSystem>();
    return facade_->IsBoardStable() && !(hints && hints->IsSearching());
}

bool HeadlessGame::BecomeQuiet() { return IsQuiet() || Settle(); }

// ---------------------------------------------------------------- moves
std::expected<void, std::string> HeadlessGame::Play(const SwapInputInfo& move) {
    const BoardInput& input = Board().Input();
    const MoveEnd end = PlayMove(Board().Input(), move, MoveBy::Player);
    if (end != MoveEnd::NoMatch && end != MoveEnd::Refused) return {};
    return std::unexpected(Format("\"{0}\": {1}", ToText(move), WhyNotPlayed(input, move, end)));
}

std::expected<void, std::string> HeadlessGame::Play(const MoveLine& line) {
    IBoardInput& input = facade_->BoardInput();
    switch (line.deed) {
        case MoveLine::AddMoves: facade_->AddMoves(line.moves); return {};
        case MoveLine::CloseInput: input.DisableInput(); return {};
        case MoveLine::OpenInput: input.EnableInput(); return {};
        case MoveLine::Move: break;
    }
    if (auto made = Play(line.move); !made)
        return std::unexpected(Format("line {0}, {1}", line.number, made.error()));
    return {};
}

std::expected<void, std::string> HeadlessGame::Play(std::span<const MoveLine> lines) {
    for (const MoveLine& line : lines) {
        if (line.tick)
            while (Board().FrameCount() < *line.tick) Tick();
        else if (!BecomeQuiet())
            return std::unexpected(Format("line {0}: the board never settles", line.number));
        if (Outcome() && line.deed == MoveLine::Move) return {};
        if (auto played = Play(line); !played) return played;
    }
    if (!Settle()) return std::unexpected("the board never settles");
    return {};
}

bool HeadlessGame::Replay(LevelRecording recording, Pauses pauses) {
    LevelRecordingPlayer player(Board(), std::move(recording));
    player.skipEmptyPortions = pauses == Pauses::Skip;
    const int mostTicks = player.FinalTick() + 100'000;
    Fiber playing(player.Run(), FiberBucket::Manual);
    while (playing.Step() && Board().FrameCount() < mostTicks) Tick();
    const bool isOver = playing.IsTerminated() && BecomeQuiet();
    RunFrame();
    return isOver;
}
