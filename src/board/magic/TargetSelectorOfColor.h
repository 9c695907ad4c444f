// Finds the pieces that a magic can attack.
#pragma once
#include "board/model/MatchColors.h"
#include "foundation/memory/recycled.h"

class IGameBoard;
class Piece;

class TargetSelectorOfColor {
public:
    explicit TargetSelectorOfColor(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    // Row by row from the bottom, including falling and locked pieces.
    RecycledList<Piece*> FindTargets(std::string_view idToTarget,
                                     const std::vector<MatchColors>& colors) const;

private:
    IGameBoard& gameBoard_;
};
