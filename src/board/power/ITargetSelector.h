// Finds the pieces that a magic goes for.
#pragma once
#include "board/model/MatchColors.h"

#include <vector>

class Piece;

struct ITargetSelector {
    virtual ~ITargetSelector() = default;
    virtual std::vector<Piece*> FindTargets(std::string_view idToTarget,
                                            const std::vector<MatchColors>& colors) const = 0;
};
