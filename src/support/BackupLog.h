#pragma once
#include "foundation/log/log.h"

inline constexpr LogCategory backupRequests{"UserSettingsBackup"}, backupOutcome{"Configuration"};
