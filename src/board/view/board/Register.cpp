#include "EffectKinds.h"
#include "GameboardHapticFeedback.h"
#include "InsideBoard.h"
#include "PieceMovements.h"
#include "SoundEffectSystem.h"
#include "VisualBoardCamera.h"
#include "VisualBoardRevealSystem.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterBoardSounds(Container& c) {
    c.AddClass<SoundEffectSystemLifeCycleHandler, IManagedSoundEffectPlayer>("BoardSounds");
}

void RegisterVisualBoardClasses() {
    RegisterComponent<VisualBoard>("VisualBoard");
    RegisterComponent<VisualBoardCamera>("VisualBoardCamera");
    RegisterComponent<VisualBoardRevealSystem>("VisualBoardRevealSystem");
    RegisterComponent<VisualPiece>("VisualPiece");
    RegisterComponent<InsideBoard>("InsideBoard");

    RegisterComponent<VisualSwapSettings>("VisualSwapSettings");
    RegisterComponent<VisualMovementSettings>("VisualMovementSettings");
    RegisterComponent<VisualLandingUsingTransform>("VisualLandingUsingTransform");
    RegisterComponent<VisualMerge>("VisualMerge");
    RegisterComponent<VisualSimpleMatchAnim>("VisualSimpleMatchAnim");

    RegisterComponent<SoundEffectSystem>("SoundEffectSystem");
    RegisterComponent<SoundReactions>("SoundReactions");
    RegisterComponent<GameboardHapticFeedback>("GameboardHapticFeedback");

    RegisterComponent<BoardEffect>("BoardEffect");
    RegisterComponent<BoardColorableParticles>("BoardColorableParticles");
    RegisterComponent<BoardSkeldaEffect>("BoardSkeldaEffect");
    RegisterComponent<BoardSkeldaHitEffect>("BoardSkeldaHitEffect");
    RegisterComponent<BoardSkeldaRandomEffect>("BoardSkeldaRandomEffect");
    RegisterComponent<EffectPart>("EffectPart");
}
