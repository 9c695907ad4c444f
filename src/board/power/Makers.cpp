#include "Makers.h"

#include "Power.h"
#include "PowerPieceContainerState.h"

void RegisterBoardPower() {
    PieceComponentRegistry::Add<Power>("Power");

    Kinds<RuntimeState>::Add<PowerPieceContainerState>("PowerPieceContainerState");
}
