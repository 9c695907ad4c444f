// Wayland desktops may end before the game does.
#pragma once

struct SDL_Window;

// From then on SDL mustn't be asked for events: it may look for them for ever.
bool DesktopHasEnded(SDL_Window* window);
