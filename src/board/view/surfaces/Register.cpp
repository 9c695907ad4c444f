#include "CellPictures.h"
#include "SimpleScalePulsator.h"
#include "TileMesh.h"
#include "VisualBoardBackground.h"
#include "VisualBoardDarkening.h"
#include "VisualBoardSpawnMask.h"
#include "VisualBombShake.h"
#include "VisualCarpetSystem.h"
#include "VisualHoneySystem.h"
#include "VisualLevelRegionSystem.h"
#include "VisualPortalSystem.h"
#include "VisualScrollingLevelSystem.h"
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
    RegisterComponent<VisualLevelRegionSystem>("VisualLevelRegionSystem");
    RegisterComponent<VisualPortalSystem>("VisualPortalSystem");
    RegisterComponent<VisualScrollingLevelSystem>("VisualScrollingLevelSystem");
    RegisterComponent<BeltWindow>("BeltWindow");
    RegisterComponent<VisualDangerZone>("VisualDangerZone");
    RegisterComponent<SimpleScalePulsator>("SimpleScalePulsator");
    VisualHoneySystem::AddShaders();
}
