// Lets toolkit elements ask about their views without depending on the view classes.
#pragma once
#include "foundation/values/vector.h"

#include <string>
#include <vector>

class Camera;

struct IToolkitViews {
    virtual ~IToolkitViews() = default;
    // True if the back key was just pressed and the view on this render layer should react to it.
    // That is usually the top view.
    virtual bool IsEscapeKeyDownAndAvailable(int layer) const = 0;
    virtual std::vector<std::string> GetViewNameStack() const = 0;  // from bottom to top

    static inline const IToolkitViews* Current = nullptr;  // null if there are no views
};

// On a node above each view: the camera that draws it.
struct IViewLayerCamera {
    virtual ~IViewLayerCamera() = default;
    virtual Camera* GetViewCamera() const = 0;
};

// Events of a view, for the components on all of its nodes.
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

// Clips the nodes below it. Clipped parts can't be touched.
struct IUITouchWindow {
    virtual ~IUITouchWindow() = default;
    virtual bool AcceptsTouch(Vector2 place) const = 0;  // place: in its own coordinates
};
