// Registers all components of the engine under the names that templates use.
#pragma once

void RegisterEngine();  // a second call does nothing: tests start several programs in one process
