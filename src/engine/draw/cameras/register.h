// Registers this room's components under the names that templates use.
#pragma once

void RegisterDrawing();
