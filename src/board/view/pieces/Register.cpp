#include "PieceShards.h"
#include "VisualBlockers.h"
#include "VisualCage.h"
#include "VisualCollectors.h"
#include "VisualColoredItems.h"
#include "VisualDropperContainer.h"
#include "VisualInvalidInputs.h"
#include "VisualLauncher.h"
#include "VisualNormalPiece.h"
#include "VisualReactions.h"
#include "VisualRetractableBlocker.h"
#include "VisualRock.h"
#include "VisualSkeldaHealth.h"
#include "engine/node/component_classes.h"

void RegisterVisualPieces() {
    RegisterComponent<VisualColour>("VisualColour");
    RegisterComponent<VisualNormalPiece>("VisualNormalPiece");
    RegisterComponent<PieceShards>("PieceShards");
    RegisterComponent<VisualRock>("VisualRock");
    RegisterComponent<VisualCage>("VisualCage");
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
    RegisterComponent<VisualInvalidInputs>("VisualInvalidInputs");
    RegisterComponent<VisualColouredBlocker>("VisualColouredBlocker");
    RegisterComponent<VisualConsecutiveBlocker>("VisualConsecutiveBlocker");
    RegisterComponent<VisualMirror>("VisualMirror");
    RegisterComponent<VisualOneHPBlockerWithGravity>("VisualOneHPBlockerWithGravity");
    RegisterComponent<VisualColoredItems>("VisualColoredItems");
    RegisterComponent<VisualRetractableBlocker>("VisualRetractableBlocker");
    RegisterComponent<VisualMultiDirectionRetractableBlocker>(
        "VisualMultiDirectionRetractableBlocker");
    RegisterComponent<VisualSingleDirectionRetractableBlocker>(
        "VisualSingleDirectionRetractableBlocker");
    RegisterComponent<VisualTapeMeasureWidget>("VisualTapeMeasureWidget");
    RegisterComponent<NumbersSprite>("NumbersSprite");
    RegisterComponent<VisualDropper>("VisualDropper");
    RegisterComponent<VisualEndlessCollector>("VisualEndlessCollector");
    RegisterComponent<VisualLimitedCollector>("VisualLimitedCollector");
    RegisterComponent<VisualDropperContainer>("VisualDropperContainer");
    RegisterComponent<DropSpawningBoardEffect>("DropSpawningBoardEffect");
    RegisterComponent<VisualLauncher>("VisualLauncher");
    RegisterComponent<LauncherFlyingPiece>("LauncherFlyingPiece");
}
