#include "AftermathCollectWidget.h"
#include "AmountChangeEffect.h"
#include "ColorableAnimatingGoalPiece.h"
#include "FigureGoalPieces.h"
#include "GoalPanelSample.h"
#include "VisualCollectGoal.h"
#include "VisualCollectGoalBarWidget.h"
#include "VisualCollectGoalWidget.h"
#include "VisualCollectGoalsSystem.h"
#include "engine/node/component_classes.h"

void RegisterVisualGoals() {
    RegisterComponent<AftermathCollectEffect>("AftermathCollectEffect");
    RegisterComponent<AftermathCollectWidget>("AftermathCollectWidget");
    RegisterComponent<AftermathGoalSlot>("AftermathGoalSlot");
    RegisterComponent<AmountChangeEffect>("AmountChangeEffect");
    RegisterComponent<VisualCollectGoalBarWidget>("VisualCollectGoalBarWidget");
    RegisterComponent<GoalPanelSample>("GoalPanelSample");
    RegisterComponent<VisualGoalParticlesExtension>("VisualGoalParticlesExtension");
    RegisterComponent<VisualCollectGoalsSystem>("VisualCollectGoalsSystem");
    RegisterComponent<VisualCollectGoal>("VisualCollectGoal");
    RegisterComponent<VisualCollectGoalWidget>("VisualCollectGoalWidget");
    RegisterComponent<VisualGoalSlot>("VisualGoalSlot");
    RegisterComponent<VisualGoalLandingBounce>("VisualGoalLandingBounce");
    RegisterComponent<ColorableAnimatingGoalPiece>("ColorableAnimatingGoalPiece");
    RegisterComponent<ColorableAnimatingGoalPieceConfiguration>(
        "ColorableAnimatingGoalPieceConfiguration");
    RegisterComponent<VisualAnimatingDropperGoalPiece>("VisualAnimatingDropperGoalPiece");
    RegisterComponent<VisualAnimationLimitedCollectorGoalPiece>(
        "VisualAnimationLimitedCollectorGoalPiece");
}
