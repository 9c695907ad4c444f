// How a picture comes over the place, and goes again.
#pragma once
#include "foundation/records/members.h"

// Documents have these numbers or names.
NAMED_ENUM(RevealOverlayAnimation, None, HorizontalMask, HorizontalMaskLeft, VerticalMask,
           VerticalMaskDown, Dissolve, FromMiddle, FromSides)

// A thread shows where all of a place changes. Around somebody it would only cross the screen.
enum class RevealEdge { Thread, None };
