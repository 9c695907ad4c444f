// Games as text, with one action per line:
//
//   3 4           taps a cell          add 5        gives more moves
//   3 4 3 5       swaps two            input off    closes the board until "input on"
//   use ID [x y]  uses a booster for free
//   turn 3 4 -90  turns the drum there, in degrees anticlockwise
//   pull 3 4 2    pulls a pin; the first is 1
//   @120 3 4 3 5  at this tick; lines without one wait until the board has settled
//   # a comment
#pragma once
#include "board/matching/IBoardInput.h"

#include <expected>
#include <optional>
#include <string>
#include <vector>

struct MoveLine {
    enum Action { Move, UseBooster, AddMoves, CloseInput, OpenInput, Turn, Pull } action = Move;
    int number = 0;  // in the file, from 1
    std::optional<int> tick;
    SwapInputInfo move;
    std::string booster;
    std::optional<Coord> target;
    int moves = 0;
    float degrees = 0;
    int pin = 0;
};

// An error names the first line that can't be read.
std::expected<std::vector<MoveLine>, std::string> ReadMoves(std::string_view text);

std::string ToText(const SwapInputInfo& move);  // "3 4", "3 4 3 5"
