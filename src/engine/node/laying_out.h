// Raised whenever all canvases have been laid out: once a frame, and before each camera draws. For
// screens of other kinds, which then lay themselves out.
#pragma once
#include "foundation/events/event.h"

inline Event<> layingOut;
