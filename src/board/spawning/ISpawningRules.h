// A rule that chooses the next piece for a spawn point. The first rule with an answer wins.
#pragma once

class Cell;
class Piece;

struct ISpawningRules {
    virtual ~ISpawningRules() = default;

    // True if the rule has handled the cell, even if no piece could be created.
    virtual bool TrySpawnAt(const Cell& at, Piece*& piece) = 0;
};
