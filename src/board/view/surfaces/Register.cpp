#include "CellPictures.h"
#include "SimpleScalePulsator.h"
#include "TileMesh.h"
#include "VisualBoardBackground.h"
#include "VisualBoardDarkening.h"
#include "VisualBoardSpawnMask.h"
#include "VisualBombShake.h"
#include "VisualCarpetSystem.h"
#include "VisualHoneySystem.h"
#include "engine/node/component_classes.h"

void RegisterVisualSurfaces() {
    RegisterComponent<TileMesh>("TileMesh");
    RegisterComponent<CellPictures>("CellPictures");
    RegisterComponent<VisualBoardBackground>("VisualBoardBackground");
    RegisterComponent<VisualBoardSpawnMask>("VisualBoardSpawnMask");
    RegisterComponent<VisualBoardDarkening>("VisualBoardDarkening");
    RegisterComponent<VisualBombShake>("VisualBombShake");
    RegisterComponent<VisualCarpetSystem>("VisualCarpetSystem");
    RegisterComponent<CarpetBoardRevealEffect>("CarpetBoardRevealEffect");
    RegisterComponent<VisualCarpet>("VisualCarpet");
    RegisterComponent<VisualHoneySystem>("VisualHoneySystem");
    RegisterComponent<VisualHoney>("VisualHoney");
    RegisterComponent<VisualSpreadableSystem>("VisualSpreadableSystem");
    RegisterComponent<VisualSpreadable>("VisualSpreadable");
    RegisterComponent<SimpleScalePulsator>("SimpleScalePulsator");
    VisualHoneySystem::AddShaders();
}
