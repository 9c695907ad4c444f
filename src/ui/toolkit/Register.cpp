#include "BezierCurves.h"
#include "DialogFrame.h"
#include "UIButton.h"
#include "UIEvent.h"
#include "engine/node/component_classes.h"

void RegisterToolkitClasses() {
    RegisterComponent<DialogFrame>("DialogFrame");
    RegisterComponent<FlyingCubicBezierGoal>("FlyingCubicBezierGoal");
    RegisterComponent<KorvaneUIButton>("KorvaneUIButton");
    RegisterComponent<UIButton>("UIButton");
}
