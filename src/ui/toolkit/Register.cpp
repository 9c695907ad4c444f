#include "BezierCurves.h"
#include "DialogFrame.h"
#include "engine/node/component_classes.h"

void RegisterToolkitClasses() {
    RegisterComponent<DialogFrame>("DialogFrame");
    RegisterComponent<FlyingCubicBezierGoal>("FlyingCubicBezierGoal");
}
