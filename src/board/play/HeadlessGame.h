// Plays a level without a screen, for commands, tests and benchmarks. Runs the board's ticks, and
// the program's frames between them.
#pragma once
#include "PlayedGame.h"

#include <span>

class HeadlessGame final : public PlayedGame {
public:
    explicit HeadlessGame(std::unique_ptr<GameboardFacade> facade, int ticksPerFrame = 1);

    std::optional<BoardState> Outcome() const override;
    Routine RunOnBoard(Routine routine) override;

    // Unlike the routines of PlayedGame, these run to their end before they return.
    void Tick();
    bool Settle(int mostTicks = 100'000);
    using PlayedGame::Play;
    std::expected<void, std::string> Play(std::vector<MoveLine> lines);
    bool Replay(LevelRecording recording, Pauses pauses);

private:
    bool IsDecided() override;
    void RunAttempt();
    void RunFrame();
    void Run(Routine routine);

    const std::unique_ptr<GameboardFacade> ownedFacade_;
    int ticksInFrame_ = 0;
    EnumeratorResult<BoardState> outcome_;
    Connection movesGranted_;
    Fiber attempt_{FiberBucket::Manual};
};
