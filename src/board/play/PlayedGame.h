// A game whose moves come from commands, files and recordings. HeadlessGame has no view and runs
// the board's ticks itself; ShownGame plays on a visible board, which ticks by itself.
#pragma once
#include "GameboardFacade.h"
#include "MovesFile.h"

class PlayedGame {
public:
    explicit PlayedGame(GameboardFacade& facade);
    virtual ~PlayedGame() = default;

    GameboardFacade& Facade() const { return facade_; }
    GameBoard& Board() const { return facade_.GameBoard(); }

    // Makes a move as the player would. The error says why it was refused.
    std::expected<void, std::string> Play(const SwapInputInfo& move);

    // Uses a booster for free, with the same checks as for a player. The error is a sentence.
    std::expected<void, std::string> UseBooster(const std::string& id, std::optional<Coord> target);

    // Empty while the game is running. Granting moves continues a lost game.
    virtual std::optional<BoardState> Outcome() const = 0;

    // ---------------------------------------------------------------- over time
    // Lets the board run until the routine has ended, and steps the routine before each tick.
    virtual Routine RunOnBoard(Routine routine) = 0;
    // True if the last RunOnBoard gave up because the board didn't tick: its level hasn't begun, or
    // something covers it.
    virtual bool WasBlocked() const { return false; }

    Routine RunTicks(int count);

    // Runs the board, at least for one tick, until it's stable and has finished looking for
    // possible moves. settled is false if that takes too long.
    Routine Settle(EnumeratorResult<bool> settled, int mostTicks = 100'000);

    // Plays the lines. If the game is already won or lost, stops before the next move. If a line
    // can't be played, problem names it.
    Routine Play(std::vector<MoveLine> lines, EnumeratorResult<std::string> problem);

    enum class Pauses { Keep, Skip };
    Routine Replay(LevelRecording recording, Pauses pauses, EnumeratorResult<bool> ended);

    Event<> SettledAfterMove;
    int ticksPerFrame = 1;  // for HeadlessGame; a visible board follows the program's frames

protected:
    // Called before each move of a file. True if the game is won or lost.
    virtual bool IsDecided() = 0;

private:
    bool IsSettled() const;
    std::expected<void, std::string> Execute(const MoveLine& line);

    GameboardFacade& facade_;
    bool hasMoved_ = false;
    Connection madeMove_, ticked_;
};

// Plays on a visible board. If the board is destroyed, RunOnBoard ends too.
class ShownGame final : public PlayedGame {
public:
    explicit ShownGame(GameboardFacade& facade);
    std::optional<BoardState> Outcome() const override;
    Routine RunOnBoard(Routine routine) override;
    bool WasBlocked() const override { return *hasStoppedTicking_; }

private:
    bool IsDecided() override { return Outcome().has_value(); }

    const std::shared_ptr<bool> isOver_ = std::make_shared<bool>(false),
                                hasStoppedTicking_ = std::make_shared<bool>(false);
    Connection ended_;
};
