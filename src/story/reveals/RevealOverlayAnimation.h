// How the picture of the old place appears and disappears.
#pragma once
#include "foundation/records/members.h"

// Scenes contain these numbers or names, so add new ones at the end. None must stay the first one,
// because WipePropTransitionAnimator leaves out the first name.
NAMED_ENUM(RevealOverlayAnimation, None, HorizontalMask, HorizontalMaskLeft, VerticalMask,
           VerticalMaskDown, Dissolve, FromMiddle, FromSides)

// A golden thread marks the edge when a whole place changes. For a person, it would just cross the
// screen.
enum class RevealEdge { Thread, None };
