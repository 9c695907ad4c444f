// All components of canvases, under the names that templates give them.
#pragma once

void RegisterCanvas();
