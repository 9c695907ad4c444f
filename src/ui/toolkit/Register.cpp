#include "BezierCurves.h"
#include "UIEvent.h"
#include "engine/node/component_classes.h"

void RegisterToolkitClasses() {
    RegisterComponent<FlyingCubicBezierGoal>("FlyingCubicBezierGoal");
    RegisterComponent<KorvaneUIButton>("KorvaneUIButton");
}
