// Finds the pieces that a magic goes for.
#pragma once
#include "board/model/MatchColors.h"
#include "foundation/memory/recycled.h"

class IGameBoard;
class Piece;

class TargetSelectorOfColor {
public:
    explicit TargetSelectorOfColor(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    // Row by row from below. Falling and locked ones are among them.
    RecycledList<Piece*> FindTargets(std::string_view idToTarget,
                                     const std::vector<MatchColors>& colors) const;

private:
    IGameBoard& gameBoard_;
};
