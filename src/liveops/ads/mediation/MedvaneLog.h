/*
 * Defines one log category, the same object in every including file.
 */
#pragma once
#include "foundation/log/log.h"

inline constexpr LogCategory medvaneLog{"Medvane Mediation"};
