// Drivers that draw on the processor have their textures, and much that they need for a frame, in
// the program's own memory. Elsewhere than on Linux nothing happens here.
#pragma once

namespace DriverMemory {
void Prepare();   // before the first window
void GiveBack();  // what is free, to the system; takes some milliseconds
}  // namespace DriverMemory
