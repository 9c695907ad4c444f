// Never log a token.
#pragma once
#include "foundation/log/log.h"

inline constexpr LogCategory googleSigninLog{"GoogleSignin"};
inline constexpr LogCategory googleSynchronizationLog{"GoogleSynchronization"};
