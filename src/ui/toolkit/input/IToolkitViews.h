// What elements of the toolkit ask of the views in which they stand, without knowing them.
#pragma once
#include "foundation/values/vector.h"

#include <string>
#include <vector>

class Camera;

struct IToolkitViews {
    virtual ~IToolkitViews() = default;
    // Whether the back key went down for a button on this render layer: only the top view answers.
    virtual bool IsEscapeKeyDownAndAvailable(int layer) const = 0;
    virtual std::vector<std::string> GetViewNameStack() const = 0;  // from below

    static inline const IToolkitViews* Current = nullptr;  // none where there are no views
};

// Above each view.
struct IViewLayerCamera {
    virtual ~IViewLayerCamera() = default;
    virtual Camera* GetViewCamera() const = 0;
};

// What happens to a view, for all components on its nodes.
struct IUIViewListener {
    virtual ~IUIViewListener() = default;
    virtual void ViewWillAppear() {}
    virtual void ViewDidAppear() {}
    virtual void ViewWillDisappear() {}
    virtual void ViewDidDisappear() {}
    virtual void ViewGotFocus() {}
    virtual void ViewLostFocus() {}
    virtual void ScreenSizeChanged() {}
};

// Shows only a part of what lies below it: nothing beside that takes touches.
struct IUITouchWindow {
    virtual ~IUITouchWindow() = default;
    virtual bool LetsTouch(Vector2 place) const = 0;  // in its own coordinates
};
