#pragma once

// True if nothing but ornaments has moved in the window for a moment, and those aren't due yet.
// There is then no need to collect what to draw.
bool IsWindowIdle();
