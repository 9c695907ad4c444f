// From here on, changed preferences wait up to 10 seconds to be written. This is a module of its
// own, because the order in which modules are built decides when that begins.
#pragma once
#include "KorvanePlayerPrefs.h"

struct PreferencesSaveWindow {
    PreferencesSaveWindow() { KorvanePlayerPrefs::Configure({}, 10); }
};
