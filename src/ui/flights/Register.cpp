#include "BezierCurves.h"
#include "engine/node/component_classes.h"

void RegisterFlightsClasses() { RegisterComponent<FlyingCubicBezierGoal>("FlyingCubicBezierGoal"); }
