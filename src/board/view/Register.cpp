#include "VisualGameboardFacade.h"
#include "board/view/board/BoardEffect.h"
#include "board/view/board/GameboardHapticFeedback.h"
#include "board/view/board/PieceMovements.h"
#include "board/view/board/SoundEffectSystem.h"
#include "board/view/goals/VisualCollectGoalWidget.h"
#include "board/view/goals/VisualCollectGoalsSystem.h"
#include "board/view/pieces/VisualNormalPiece.h"
#include "board/view/surfaces/VisualBoardGround.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterVisualBoards(Container& c) {
    c.AddClass<VisualGameboardFacadeFactory>("VisualGameboards")
        .As<IVisualGameboardFacadeFactory>();
}

void RegisterBoardSounds(Container& c) {
    c.AddClass<SoundEffectSystemLifeCycleHandler, IManagedSoundEffectPlayer>("BoardSounds");
}

void RegisterVisualBoardClasses() {
    RegisterComponent<VisualBoard>("VisualBoard");
    RegisterComponent<VisualSwapSettings>("VisualSwapSettings");
    RegisterComponent<VisualMovementSettings>("VisualMovementSettings");
    RegisterComponent<VisualBoardGround>("VisualBoardGround");
    RegisterComponent<VisualPiece>("VisualPiece");
    RegisterComponent<SoundEffectSystem>("SoundEffectSystem");
    RegisterComponent<SoundReactions>("SoundReactions");
    RegisterComponent<GameboardHapticFeedback>("GameboardHapticFeedback");
    RegisterComponent<VisualLanding>("VisualLanding");
    RegisterComponent<VisualMerge>("VisualMerge");
    RegisterComponent<VisualSimpleMatchAnim>("VisualSimpleMatchAnim");
    RegisterComponent<VisualDeathEffect>("VisualDeathEffect");
    RegisterComponent<BoardEffect>("BoardEffect");
    RegisterComponent<EffectPart>("EffectPart");
    RegisterComponent<VisualColour>("VisualColour");
    RegisterComponent<VisualHealth>("VisualHealth");
    RegisterComponent<VisualCollectGoalsSystem>("VisualCollectGoalsSystem");
    RegisterComponent<VisualCollectGoalWidget>("VisualCollectGoalWidget");
    RegisterComponent<VisualGoalSlot>("VisualGoalSlot");
    RegisterComponent<VisualGoalPiece>("VisualGoalPiece");
    RegisterComponent<GoalFlight>("GoalFlight");
}
