#include "Makers.h"

#include "Power.h"

void RegisterBoardPower() { PieceComponentRegistry::Add<Power>("Power"); }
