// Along which side of the screen a camera's angle is measured.
#pragma once
#include "foundation/records/members.h"

NAMED_ENUM(CameraFOVAxis, Vertical, Horizontal)
