// Ways on the board, in single precision throughout: replays hang on each bit.
#pragma once
#include "Coord.h"

Vector2 Normalised(Vector2 way);              // zero where there is none
float SignedAngle(Vector2 from, Vector2 to);  // degrees; above 0 to the left
Coord NearestCell(Vector2 place);             // halves go to the even one
