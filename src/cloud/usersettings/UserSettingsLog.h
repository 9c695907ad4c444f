#pragma once
#include "foundation/log/log.h"

inline constexpr LogCategory cloudSettingsLog{"UserSettings"};
