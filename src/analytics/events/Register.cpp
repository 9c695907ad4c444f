/*
 * Adds the client error event to the program's table; a second call throws.
 */
#include "EventClasses.h"

void RegisterErrorEvents() { EventClasses::All().Add<ClientErrorEvent>(); }
