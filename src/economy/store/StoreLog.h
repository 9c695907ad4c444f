// Log category for everything about payments. Never log receipts.
#pragma once
#include "foundation/log/log.h"

inline constexpr LogCategory storeLog{"IAP"};
