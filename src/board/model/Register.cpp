#include "ColorableState.h"
#include "StaticMultiCellLayout.h"

void RegisterBoardModel() {
    PieceComponentRegistry::Add<StaticMultiCellLayout>("StaticMultiCellLayout");

    Kinds<RuntimeState>::Add<ColorableState>("ColorableState");
    Kinds<RuntimeState>::Add<HitByColourState>("HitByColourState");
}
