/*
 * Registers the Constants record as data under its own path.
 */
#include "Constants.h"
#include "engine/node/content_check.h"

void RegisterConstants() { RegisterData<Constants>(Constants::path); }
