// The components of this room, under the names that templates give them.
#pragma once

void RegisterDrawing();
