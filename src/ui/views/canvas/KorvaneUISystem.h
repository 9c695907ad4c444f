// Everything that views on a canvas need.
#pragma once
#include "CanvasViewAnimation.h"
#include "InputController.h"
#include "ViewFocusAnimator.h"
#include "ViewStackWidget.h"
#include "engine/motion/scene_object_animations.h"

struct ILanguageFormatterPicker;
struct ISystemContentLoader;
struct IViewLayerFactory;

class KorvaneUISystem {
public:
    KorvaneUISystem(IViewStack& viewStack, IViewPresentationEvents& viewStackEvents,
                    IViewLayerFactory& viewLayerFactory,
                    ISceneObjectAnimationPlayerFactory& animationPlayerFactory,
                    ILanguageFormatterPicker& languageFormatterPicker,
                    ISystemContentLoader& contentLoader);

    InputController inputController;

private:
    // The order of the members matters, as they are built from top to bottom: one that takes
    // another in its initializer has to stand below it. That is why public and private parts
    // alternate.
    CanvasViewAnimation canvasViewAnimation_;
    // Two players, because viewAnimationQuerying asks the second one whether it is busy;
    // animations of touched elements run on the first and so don't count.
    AutonomousAnimationPlayer eventTriggerPlayer_, viewFocusPlayer_;
    EventTriggerAnimatorController eventTriggerAnimatorController_{eventTriggerPlayer_};
    WidgetStackFactory widgetStackFactory_;

public:
    ViewStackWidgetController viewStackWidgetController{widgetStackFactory_};
    ViewFocusAnimatorController viewFocusAnimatorController;
    ViewAnimationQuerying viewAnimationQuerying{viewFocusPlayer_, canvasViewAnimation_};
};
