// Wayland desktops may end before the game does.
#pragma once

struct SDL_Window;

// Once this is true, don't ask SDL for events, because that call may never return.
bool DesktopHasEnded(SDL_Window* window);
