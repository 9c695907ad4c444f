// What templates say of a view as a whole, on its root node.
#pragma once
#include "engine/node/component.h"

// The views below keep their input.
class DisableViewBlocking : public Component {};

// It keeps its input, whatever stands above.
class ViewInputAlwaysActive : public Component {};
