// What templates say of a view as a whole, on its root node.
#pragma once
#include "engine/node/component.h"

// The views below keep their input.
class DisableViewBlocking : public Component {};

// It was put there to be looked at: nothing follows, whatever it says of itself.
class ShownToLookAt : public Component {};

// It keeps its input, whatever stands above.
class ViewInputAlwaysActive : public Component {};
