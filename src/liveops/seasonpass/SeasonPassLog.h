#pragma once
#include "foundation/log/log.h"

inline constexpr LogCategory seasonPassLog{"SeasonPass2"};
