// Lets changed preferences wait up to 10 seconds before they are written.
#pragma once
#include "KorvanePlayerPrefs.h"

struct PreferencesSaveWindow {
    PreferencesSaveWindow() { KorvanePlayerPrefs::Configure({}, 10); }
};
