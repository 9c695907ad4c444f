// The side of the screen along which a camera's angle is measured. "BetweenButtons" is the width
// between the main screen's two columns of buttons. Let flights begin and end with the same axis,
// because the axis changes at once, and the picture would jump.
#pragma once
#include "foundation/records/members.h"

NAMED_ENUM(CameraFOVAxis, Vertical, Horizontal, BetweenButtons)
