#pragma once
#include "foundation/log/log.h"

inline constexpr LogCategory nightmares{"Nightmares"};
