// The texts that the board's commands print.
#pragma once
#include "foundation/events/event.h"

#include <functional>
#include <string>
#include <vector>

class GameBoard;

struct BoardReport {
    static std::string Status(GameBoard& board);   // one line
    static std::string Goals(GameBoard& board);    // one line; empty without goals
    static std::string Region(GameBoard& board);   // one line; empty without regions
    static std::string Areas(GameBoard& board);    // a line for each area that isn't open yet
    static std::string Water(GameBoard& board);    // totals, amounts in cells, pipes, puzzles
    static std::string Weights(GameBoard& board);  // a line for each spawner
    static std::string Hints(GameBoard& board);    // one line
    static std::string Matches(GameBoard& board);  // existing ones, then swaps that would make one
    // The value of each cell to a seeker. payloadId is the power piece that it carries, or empty.
    static std::string Targets(GameBoard& board, const std::string& payloadId);
    static std::string Systems();  // all systems of a board, in order

    // Calls tell with a line for each important event of the board, for as long as you keep the
    // connections. Example: "120: lands n:R at 3 4"
    static std::vector<Connection> ReportEvents(GameBoard& board,
                                                std::function<void(const std::string&)> tell);
};
