// Boards as text. The top row comes first:
//
//   RRGB.        R G B Y P   the ordinary piece in its colour, ? if that isn't decided yet
//   Y1P#h        h v b m s   power pieces
//   ..2?b        .  an empty cell     #  no cell
//
//   1 = grass*2 + R          anything else: its pieces from the lowest layer up, *2 hit points,
//   2 = crate*1 [CTBG]       :G a colour, {…} other states, [traits]; (block) is covered by a
//                            block that begins elsewhere
//
//   goals = crate*2 + R*10   the level's goals, if it has any
//
//   regions = 0 0 4 1, 0 3 4 4     played one after another: left, bottom, right, top
//
//   areas = 0 4 3 6 crate*4, 5 4 6 6 R     closed until their goal is reached, sides as above
//   flow = Water 200               what flows, and how much comes from each water tap
#pragma once
#include <expected>
#include <memory>
#include <string>

class IGameBoard;
class LevelData;

std::string PictureOf(IGameBoard& board);

// Reads what PictureOf writes, and also goals, regions, areas and flow. The level has no spawners.
std::expected<std::unique_ptr<LevelData>, std::string> LevelFromPicture(std::string_view picture);
