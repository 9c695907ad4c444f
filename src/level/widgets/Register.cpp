#include "CollectGoalPanelComponent.h"
#include "MovesWidget.h"
#include "engine/node/component_classes.h"

void RegisterLevelWidgetClasses() {
    RegisterComponent<CollectGoalPanelComponent>("CollectGoalPanelComponent");
    RegisterComponent<MovesWidget>("MovesWidget");
}
