// How much larger than usual the player wants to see all programs.
#pragma once

// 1 where nobody has said so. Desktops on Wayland enlarge windows by themselves.
float DesktopScale();
