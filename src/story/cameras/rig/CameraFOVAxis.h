// Along which side of the screen a camera's angle is measured. "BetweenButtons" is across what the
// columns of buttons on the main screen leave free.
#pragma once
#include "foundation/records/members.h"

NAMED_ENUM(CameraFOVAxis, Vertical, Horizontal, BetweenButtons)
