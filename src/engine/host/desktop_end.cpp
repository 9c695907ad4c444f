#include "desktop_end.h"

#include <SDL.h>
#include <SDL_syswm.h>
#include <poll.h>
#include <wayland-client-core.h>

bool DesktopHasEnded(SDL_Window* window) {
    SDL_SysWMinfo about;
    SDL_VERSION(&about.version);
    if (!SDL_GetWindowWMInfo(window, &about) || about.subsystem != SDL_SYSWM_WAYLAND) return false;
    wl_display* const desktop = about.info.wl.display;
    pollfd connection{wl_display_get_fd(desktop), 0, 0};  // only reports that it has ended
    return wl_display_get_error(desktop) || poll(&connection, 1, 0) > 0;
}
