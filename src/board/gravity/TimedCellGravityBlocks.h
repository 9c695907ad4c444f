// The cells that nothing can fall into for a while.
#pragma once
#include "board/model/PerCell.h"

class TimedCellGravityBlocks {
public:
    explicit TimedCellGravityBlocks(const Cells& cells) : cells_(cells) {}

    void Clear() { gravityBlockTime_ = PerCell<float>(cells_); }
    void BlockCellForSeconds(Coord at, float seconds);  // never shortens a block
    void Tick();
    bool IsCellGravityBlocked(Coord at) const { return gravityBlockTime_.Get(at) > 0; }

private:
    const Cells& cells_;
    PerCell<float> gravityBlockTime_;  // seconds left
};
