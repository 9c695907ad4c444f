// Ways on the board. Replays hang on each bit, so results are in single precision, and the same
// with every version of the system's library.
#pragma once
#include "Coord.h"

Vector2 Normalised(Vector2 way);              // zero where there is none
float SignedAngle(Vector2 from, Vector2 to);  // degrees; above 0 to the left
Coord NearestCell(Vector2 place);             // halves go to the even one
