#include "VisualGameboardFacade.h"
#include "board/view/board/EffectKinds.h"
#include "board/view/board/GameboardHapticFeedback.h"
#include "board/view/board/PieceMovements.h"
#include "board/view/board/SoundEffectSystem.h"
#include "board/view/board/VisualBoardCamera.h"
#include "board/view/board/VisualBoardRevealSystem.h"
#include "board/view/goals/ColorableAnimatingGoalPiece.h"
#include "board/view/goals/VisualCollectGoal.h"
#include "board/view/goals/VisualCollectGoalWidget.h"
#include "board/view/goals/VisualCollectGoalsSystem.h"
#include "board/view/highlights/BoardHighlightSystem.h"
#include "board/view/highlights/VisualBoardBackgroundHighlight.h"
#include "board/view/highlights/VisualCellDebuggers.h"
#include "board/view/highlights/VisualCellHighlightSystem.h"
#include "board/view/highlights/VisualHintSystem.h"
#include "board/view/pieces/PieceShards.h"
#include "board/view/pieces/VisualInvalidInputs.h"
#include "board/view/pieces/VisualNormalPiece.h"
#include "board/view/pieces/VisualReactions.h"
#include "board/view/pieces/VisualRock.h"
#include "board/view/pieces/VisualSkeldaHealth.h"
#include "board/view/power/MagicRay.h"
#include "board/view/power/PowerPieceArrival.h"
#include "board/view/power/RocketAndBombCombos.h"
#include "board/view/power/ShownApart.h"
#include "board/view/power/VisualBomb.h"
#include "board/view/power/VisualMagic.h"
#include "board/view/power/VisualMagicRaySystem.h"
#include "board/view/power/VisualMagicToMagic.h"
#include "board/view/power/VisualPieceHitEffects.h"
#include "board/view/power/VisualRocket.h"
#include "board/view/power/VisualSeeker.h"
#include "board/view/power/VisualSeekerToAny.h"
#include "board/view/surfaces/VisualBoardBackground.h"
#include "board/view/surfaces/VisualBoardDarkening.h"
#include "board/view/surfaces/VisualBoardSpawnMask.h"
#include "board/view/surfaces/VisualBombShake.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterVisualBoards(Container& c) {
    c.AddClass<VisualGameboardFacadeFactory>("VisualGameboards")
        .As<IVisualGameboardFacadeFactory>();
}

static void RegisterPowerPieceLooks() {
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
}

static void RegisterSurfacesAndHighlights() {
    RegisterComponent<TileMesh>("TileMesh");
    RegisterComponent<CellPictures>("CellPictures");
    RegisterComponent<VisualBoardBackground>("VisualBoardBackground");
    RegisterComponent<VisualBoardSpawnMask>("VisualBoardSpawnMask");
    RegisterComponent<VisualBoardDarkening>("VisualBoardDarkening");
    RegisterComponent<VisualBombShake>("VisualBombShake");
    RegisterComponent<VisualBoardCamera>("VisualBoardCamera");
    RegisterComponent<VisualBoardRevealSystem>("VisualBoardRevealSystem");
    RegisterComponent<VisualCellHighlight>("VisualCellHighlight");
    RegisterComponent<VisualCellHighlightSystem>("VisualCellHighlightSystem");
    RegisterComponent<BoardHighlightSystem>("BoardHighlightSystem");
    RegisterComponent<VisualBoardBackgroundHighlight>("VisualBoardBackgroundHighlight");
    RegisterComponent<VisualCellDebugger>("VisualCellDebugger");
    RegisterComponent<VisualCellDebuggers>("VisualCellDebuggers");
    RegisterComponent<VisualHint>("VisualHint");
    RegisterComponent<HintOutlineParticles>("HintOutlineParticles");
    RegisterComponent<VisualHintSystem>("VisualHintSystem");
    RegisterComponent<VisualInvalidInputs>("VisualInvalidInputs");
}

static void RegisterPieceLooks() {
    RegisterComponent<VisualColour>("VisualColour");
    RegisterComponent<VisualNormalPiece>("VisualNormalPiece");
    RegisterComponent<PieceShards>("PieceShards");
    RegisterComponent<VisualRock>("VisualRock");
    RegisterComponent<VisualSkeldaReactions>("VisualSkeldaReactions");
    RegisterComponent<VisualHealthBasedSkeldaReactions>("VisualHealthBasedSkeldaReactions");
    RegisterComponent<VisualSkeldaHealthInitializer>("VisualSkeldaHealthInitializer");
    RegisterComponent<VisualSkeldaHitStates>("VisualSkeldaHitStates");
    RegisterComponent<VisualWiggleWhenHit>("VisualWiggleWhenHit");
    RegisterComponent<VisualUnbreakable>("VisualUnbreakable");
    RegisterComponent<VisualDelayedDeathScaleDown>("VisualDelayedDeathScaleDown");
    RegisterComponent<VisualMatchable>("VisualMatchable");
    RegisterComponent<InvalidInputShake>("InvalidInputShake");
    RegisterComponent<InvalidNormalPieceTapVisuals>("InvalidNormalPieceTapVisuals");
}

void RegisterBoardSounds(Container& c) {
    c.AddClass<SoundEffectSystemLifeCycleHandler, IManagedSoundEffectPlayer>("BoardSounds");
}

void RegisterVisualBoardClasses() {
    RegisterSurfacesAndHighlights();
    RegisterPowerPieceLooks();
    RegisterPieceLooks();
    RegisterComponent<VisualBoard>("VisualBoard");
    RegisterComponent<VisualSwapSettings>("VisualSwapSettings");
    RegisterComponent<VisualMovementSettings>("VisualMovementSettings");
    RegisterComponent<VisualPiece>("VisualPiece");
    RegisterComponent<SoundEffectSystem>("SoundEffectSystem");
    RegisterComponent<SoundReactions>("SoundReactions");
    RegisterComponent<GameboardHapticFeedback>("GameboardHapticFeedback");
    RegisterComponent<VisualLandingUsingTransform>("VisualLandingUsingTransform");
    RegisterComponent<VisualMerge>("VisualMerge");
    RegisterComponent<VisualSimpleMatchAnim>("VisualSimpleMatchAnim");
    RegisterComponent<BoardEffect>("BoardEffect");
    RegisterComponent<BoardColorableParticles>("BoardColorableParticles");
    RegisterComponent<BoardSkeldaEffect>("BoardSkeldaEffect");
    RegisterComponent<BoardSkeldaHitEffect>("BoardSkeldaHitEffect");
    RegisterComponent<BoardSkeldaRandomEffect>("BoardSkeldaRandomEffect");
    RegisterComponent<EffectPart>("EffectPart");
    RegisterComponent<VisualCollectGoalsSystem>("VisualCollectGoalsSystem");
    RegisterComponent<VisualCollectGoal>("VisualCollectGoal");
    RegisterComponent<VisualCollectGoalWidget>("VisualCollectGoalWidget");
    RegisterComponent<VisualGoalSlot>("VisualGoalSlot");
    RegisterComponent<VisualGoalLandingBounce>("VisualGoalLandingBounce");
    RegisterComponent<ColorableAnimatingGoalPiece>("ColorableAnimatingGoalPiece");
    RegisterComponent<ColorableAnimatingGoalPieceConfiguration>(
        "ColorableAnimatingGoalPieceConfiguration");
}
