// How much larger than usual the player wants all programs to be.
#pragma once

// 1 if the player hasn't set a scale. Only for X11: Wayland desktops enlarge windows themselves.
float DesktopScale();
