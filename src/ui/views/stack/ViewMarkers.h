// Markers for the root node of a view.
#pragma once
#include "engine/node/component.h"

// The views below still get touches.
class DisableViewBlocking : public Component {};

// The view is only open for developers to look at. Nothing will happen in it, so AwaitsAnswer() is
// always true, whatever the view itself returns.
class ViewIsPreview : public Component {};

// The view still gets touches when others are above it.
class ViewInputAlwaysActive : public Component {};
