// A game whose moves come from commands, files and recordings. Unseen, whoever plays leads its
// ticks (HeadlessGame); a shown board ticks by itself (ShownGame).
#pragma once
#include "GameboardFacade.h"
#include "MovesFile.h"

class PlayedGame {
public:
    explicit PlayedGame(GameboardFacade& facade);
    virtual ~PlayedGame() = default;

    GameboardFacade& Facade() const { return facade_; }
    GameBoard& Board() const { return facade_.GameBoard(); }

    // As the player. The error says why the move doesn't count.
    std::expected<void, std::string> Play(const SwapInputInfo& move);

    // For nothing, and with the tests that the player's use has. The error is a sentence.
    std::expected<void, std::string> UseBooster(const std::string& id, std::optional<Coord> target);

    // None while it goes on. More moves let a lost game go on.
    virtual std::optional<BoardState> Outcome() const = 0;

    // ---------------------------------------------------------------- over time
    // The board goes on until such a routine has ended. Each of its steps comes before a tick.
    virtual Routine Lead(Routine routine) = 0;
    // It was led, and nothing moved: its level hasn't begun, or something lies above it.
    virtual bool StoodStill() const { return false; }

    Routine Ticks(int count);

    // Until the board is stable and the player's moves are found, or it has shuffled itself. At
    // least one tick; false when it takes too long.
    Routine Settle(EnumeratorResult<bool> settled, int mostTicks = 100'000);

    // Until the lines or the game end. The problem names the line that couldn't be played.
    Routine Play(std::vector<MoveLine> lines, EnumeratorResult<std::string> problem);

    enum class Pauses { Keep, Skip };
    Routine Replay(LevelRecording recording, Pauses pauses, EnumeratorResult<bool> ended);

    Event<> SettledAfterMove;
    int ticksPerFrame = 1;  // of an unseen game; a shown one goes with the program's frames

protected:
    // On a quiet board: no move counts any more.
    virtual bool IsDecided() = 0;

private:
    bool IsQuiet() const;
    std::expected<void, std::string> Do(const MoveLine& line);

    GameboardFacade& facade_;
    bool hasMoved_ = false;
    Connection madeMove_, ticked_;
};

// As long as the shown board lives. What leads it then ends too.
class ShownGame final : public PlayedGame {
public:
    explicit ShownGame(GameboardFacade& facade);
    std::optional<BoardState> Outcome() const override;
    Routine Lead(Routine routine) override;
    bool StoodStill() const override { return *stoodStill_; }

private:
    bool IsDecided() override { return Outcome().has_value(); }

    const std::shared_ptr<bool> isOver_ = std::make_shared<bool>(false),
                                stoodStill_ = std::make_shared<bool>(false);
    Connection ended_;
};
