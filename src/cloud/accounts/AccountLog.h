#pragma once
#include "foundation/log/log.h"

inline constexpr LogCategory accountLog{"Account"};
