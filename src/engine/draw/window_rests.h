#pragma once

// For a moment nothing but ornaments has moved in the window, and it isn't their time yet: nobody
// has to collect what there is to draw.
bool WindowRests();
