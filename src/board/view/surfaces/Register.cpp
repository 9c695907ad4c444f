#include "CellPictures.h"
#include "TileMesh.h"
#include "VisualBoardBackground.h"
#include "VisualBoardDarkening.h"
#include "VisualBoardSpawnMask.h"
#include "VisualBombShake.h"
#include "engine/node/component_classes.h"

void RegisterVisualSurfaces() {
    RegisterComponent<TileMesh>("TileMesh");
    RegisterComponent<CellPictures>("CellPictures");
    RegisterComponent<VisualBoardBackground>("VisualBoardBackground");
    RegisterComponent<VisualBoardSpawnMask>("VisualBoardSpawnMask");
    RegisterComponent<VisualBoardDarkening>("VisualBoardDarkening");
    RegisterComponent<VisualBombShake>("VisualBombShake");
}
