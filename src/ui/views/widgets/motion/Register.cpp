#include "AnimatedScrollRect.h"
#include "ClipWidgets.h"
#include "engine/node/component_classes.h"

void RegisterMovingWidgets() {
    RegisterComponent<AnimatedScrollRect>("AnimatedScrollRect");
    RegisterComponent<SetAnimationSpeed>("SetAnimationSpeed");
    RegisterComponent<SkeldaSetTime>("SkeldaSetTime");
    RegisterComponent<SlotColorFollowerGraphic>("SlotColorFollowerGraphic");
    RegisterComponent<StartAnimationAfterDelay>("StartAnimationAfterDelay");
}
