// New content takes over while the screen is covered.
#pragma once
#include "foundation/events/hook_list.h"
#include "foundation/flows/full_screen.h"

struct IContentManifestTransition {
    virtual ~IContentManifestTransition() = default;
    // Whoever keeps something out of the manifest reads it again in the second one.
    HookList<> NewManifestWillLoad, NewManifestLoaded;
    HookList<ChangeInfo> MidChange;  // at each change of the screen, after these two
};
