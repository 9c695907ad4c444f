// Directions on the board. Replays depend on every bit, so results are in single precision, and
// don't depend on the version of the system's math library.
#pragma once
#include "Coord.h"

Vector2 Normalised(Vector2 way);              // zero if the vector is too short
float SignedAngle(Vector2 from, Vector2 to);  // degrees; positive: to the left
Coord NearestCell(Vector2 place);             // halves are rounded to even
