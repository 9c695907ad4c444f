#pragma once

// The components of this room, for templates.
void RegisterDrawing();
