// The log of all that has to do with payments. Receipts never stand in it.
#pragma once
#include "foundation/log/log.h"

inline constexpr LogCategory storeLog{"IAP"};
