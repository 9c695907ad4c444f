#include "desktop_scale.h"

#include <X11/Xlib.h>
#include <charconv>
#include <cstring>

// X11 desktops store the scale as the dots per inch for text.
float DesktopScale() {
    constexpr int usual = 96;
    int dots = usual;
    if (Display* const desktop = XOpenDisplay(nullptr)) {
        if (const char* const told = XGetDefault(desktop, "Xft", "dpi"))
            std::from_chars(told, told + std::strlen(told), dots);
        XCloseDisplay(desktop);
    }
    return float(dots) / usual;
}
