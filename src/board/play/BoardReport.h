// What the board's commands print.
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
    static std::string Areas(GameBoard& board);    // a line for each that isn't open yet
    static std::string Water(GameBoard& board);    // amounts, those of the cells, pipes, puzzles
    static std::string Weights(GameBoard& board);  // a line for each spawner
    static std::string Hints(GameBoard& board);    // one line
    static std::string Matches(GameBoard& board);  // ready ones, then the swaps that make one
    // What a seeker sees that carries such a piece, or nothing without an id.
    static std::string Targets(GameBoard& board, const std::string& payloadId);
    static std::string Systems();  // in their order

    // Each event of the board as one line with its tick, as long as the connections are kept.
    static std::vector<Connection> Follow(GameBoard& board,
                                          std::function<void(const std::string&)> tell);
};
