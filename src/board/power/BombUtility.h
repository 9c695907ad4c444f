// The square blast of bombs.
#pragma once
#include "board/model/Coord.h"

#include <functional>
#include <vector>

class IGameBoard;
class Piece;
class Routine;
struct IGravitySystem;

struct Blast {
    Coord at;
    int size;                  // cells to each side
    float buildupTime;         // seconds
    float blastUnitPerSecond;  // cells; 0 or less: everything is hit at once
};

namespace BombUtility {
RecycledList<Coord> GetSquareFormationOfSize(int size);  // column by column from the lower left

// Nothing falls into the square until the blast has reached its edge.
void BlockGravity(const Blast& blast, IGravitySystem& gravitySystem);

// The bomb is the attacker, even after it has been removed. When the build-up is done, the blast
// holds all pieces that it's going to hit.
Routine Run(Piece* bomb, Blast blast, std::function<void()> buildupDone = {});
}  // namespace BombUtility
