// How a picture comes over the place, and goes again.
#pragma once
#include "foundation/records/members.h"

// Documents have these numbers or names.
NAMED_ENUM(RevealOverlayAnimation, None, HorizontalMask, HorizontalMaskLeft, VerticalMask,
           VerticalMaskDown, Dissolve, FromMiddle, FromSides)
