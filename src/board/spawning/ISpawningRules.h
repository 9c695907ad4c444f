// One way of choosing the next piece of a spawn point. The first rule that has an answer decides.
#pragma once

class Cell;
class Piece;

struct ISpawningRules {
    virtual ~ISpawningRules() = default;

    // True when the rule has dealt with the cell, even if no piece could be made.
    virtual bool TrySpawnAt(const Cell& at, Piece*& piece) = 0;
};
