#pragma once
#include "foundation/log/log.h"

inline constexpr LogCategory cloudRequestLog{"Korvane GWS Core"};
