// Software drivers keep their textures, and much of what they need for a frame, in the program's
// own memory. These functions speed that up, and do nothing without the GNU C library.
#pragma once

namespace DriverMemory {
void Prepare();            // call this before opening the first window
void ReleaseFreeMemory();  // returns free memory to the system; takes a few milliseconds
}  // namespace DriverMemory
