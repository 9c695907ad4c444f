#include "PieceShards.h"
#include "VisualInvalidInputs.h"
#include "VisualNormalPiece.h"
#include "VisualReactions.h"
#include "VisualRock.h"
#include "VisualSkeldaHealth.h"
#include "engine/node/component_classes.h"

void RegisterVisualPieces() {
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
    RegisterComponent<VisualInvalidInputs>("VisualInvalidInputs");
}
