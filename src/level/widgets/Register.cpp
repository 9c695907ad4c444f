/*
 * Registers the level's widget components under their class names, in a single function.
 * RemainingMovesBaseWidget isn't among them, because it's abstract and only its two subclasses can
 * be created.
 */
#include "CheatBehaviour.h"
#include "CollectGoalPanelComponent.h"
#include "MainLevelsMoveWidget.h"
#include "PauseLevelSkeldaButton.h"
#include "RemainingMovesWidgets.h"
#include "SmallLevelWidgets.h"
#include "engine/canvas/text.h"
#include "engine/node/component_classes.h"

// Must run before these classes are looked up by name. The names are plain strings, so renaming a
// class doesn't change the name it's registered under, and a new component needs its own line
// here.
void RegisterLevelWidgetClasses() {
    RegisterComponent<AnimatingAddMoves>("AnimatingAddMoves");
    RegisterComponent<CheatBehaviour>("CheatBehaviour");
    RegisterComponent<CollectBoxWidget>("CollectBoxWidget");
    RegisterComponent<CollectGoalPanelComponent>("CollectGoalPanelComponent");
    RegisterComponent<LevelCompletedAnimatedStar>("LevelCompletedAnimatedStar");
    RegisterComponent<MainLevelsMoveWidget>("MainLevelsMoveWidget");
    RegisterComponent<MovesWidget>("MovesWidget");
    RegisterComponent<PauseLevelSkeldaButton>("PauseLevelSkeldaButton");
    RegisterComponent<SkeldaToggleButtonVisuals>("SkeldaToggleButtonVisuals");
    RegisterComponent<RemainingMovesBannerAlertWidget>("RemainingMovesBannerAlertWidget");
    RegisterComponent<RemainingMovesCounterWidget>("RemainingMovesCounterWidget");
    RegisterComponent<TimerWidget>("TimerWidget");
}
