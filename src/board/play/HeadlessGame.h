// A level that is played without a screen: by commands, tests and benchmarks. It leads the board's
// ticks, and the frames between them.
#pragma once
#include "GameboardFacade.h"
#include "MovesFile.h"

class HeadlessGame {
public:
    explicit HeadlessGame(std::unique_ptr<GameboardFacade> facade, int ticksPerFrame = 1);

    GameboardFacade& Facade() { return *facade_; }
    GameBoard& Board() { return facade_->GameBoard(); }

    void Tick();

    // Until the board is stable and the player's moves are found, or it has shuffled itself. At
    // least one tick; false when it takes too long.
    bool Settle(int mostTicks = 100'000);

    // As the player. The error says why the move doesn't count.
    std::expected<void, std::string> Play(const SwapInputInfo& move);

    // Until the file or the game ends. The error names the line that couldn't be played.
    std::expected<void, std::string> Play(std::span<const MoveLine> lines);

    enum class Pauses { Keep, Skip };
    bool Replay(LevelRecording recording, Pauses pauses);  // false when it takes too long

    // None while it goes on. More moves let a lost game go on.
    std::optional<BoardState> Outcome() const;

    int ticksPerFrame;
    Event<> Ticked, SettledAfterMove;

private:
    void RunAttempt();
    void RunFrame();
    bool IsQuiet() const;
    bool BecomeQuiet();
    std::expected<void, std::string> Play(const MoveLine& line);

    const std::unique_ptr<GameboardFacade> facade_;
    int ticksInFrame_ = 0;
    bool hasMoved_ = false;
    EnumeratorResult<BoardState> outcome_;
    Connection madeMove_, movesGranted_;
    Fiber attempt_{FiberBucket::Manual};
};
