#include "MagicRay.h"
#include "PowerPieceArrival.h"
#include "RocketAndBombCombos.h"
#include "ShownApart.h"
#include "VisualBomb.h"
#include "VisualBoosterSystem.h"
#include "VisualBoosters.h"
#include "VisualMagic.h"
#include "VisualMagicRaySystem.h"
#include "VisualMagicToMagic.h"
#include "VisualPieceHitEffects.h"
#include "VisualRocket.h"
#include "VisualSeeker.h"
#include "VisualSeekerToAny.h"
#include "engine/node/component_classes.h"

void RegisterVisualPower() {
    RegisterComponent<VisualRocket>("VisualRocket");
    RegisterComponent<FlyingRocketHeadEffect>("FlyingRocketHeadEffect");
    RegisterComponent<VisualBomb>("VisualBomb");
    RegisterComponent<VisualSeeker>("VisualSeeker");
    RegisterComponent<VisualSeekerShadow>("VisualSeekerShadow");
    RegisterComponent<VisualPropellerMovement>("VisualPropellerMovement");
    RegisterComponent<VisualMagic>("VisualMagic");
    RegisterComponent<VisualMagicRaySystem>("VisualMagicRaySystem");
    RegisterComponent<MagicRayMesh>("MagicRayMesh");
    RegisterComponent<MagicRay>("MagicRay");
    RegisterComponent<ShownApart>("ShownApart");
    RegisterComponent<VisualMergeSpawnBusyState>("VisualMergeSpawnBusyState");
    RegisterComponent<VisualSpawnDrop>("VisualSpawnDrop");
    RegisterComponent<VisualPieceHitEffects>("VisualPieceHitEffects");
    RegisterComponent<VisualPowerPieceContainer>("VisualPowerPieceContainer");
    RegisterComponent<VisualBombToBomb>("VisualBombToBomb");
    RegisterComponent<VisualBombToRocket>("VisualBombToRocket");
    RegisterComponent<VisualRocketToRocket>("VisualRocketToRocket");
    RegisterComponent<VisualSeekerToAny>("VisualSeekerToAny");
    RegisterComponent<VisualMagicToMagic>("VisualMagicToMagic");
    RegisterComponent<VisualBoosterSystem>("VisualBoosterSystem");
    RegisterComponent<VisualBoosterHitSingle>("VisualBoosterHitSingle");
    RegisterComponent<VisualBoosterHitRow>("VisualBoosterHitRow");
    RegisterComponent<VisualBoosterHitColumn>("VisualBoosterHitColumn");
    RegisterComponent<VisualBoosterShuffle>("VisualBoosterShuffle");
    RegisterComponent<VisualBoosterDoubleSeeker>("VisualBoosterDoubleSeeker");
}
