// Raised whenever all canvases have been laid out: at least once a frame, and before each camera
// draws. For other kinds of screens, which then lay themselves out.
#pragma once
#include "foundation/events/event.h"

inline Event<> layoutFinished;
