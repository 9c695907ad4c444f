// From here on, changed preferences wait up to 10 seconds to be written. A module of its own, since
// it's the order of building that says when it begins.
#pragma once
#include "KorvanePlayerPrefs.h"

struct PreferencesSaveWindow {
    PreferencesSaveWindow() { KorvanePlayerPrefs::Configure({}, 10); }
};
