// Switches to new content while the screen is covered.
#pragma once
#include "foundation/events/hook_list.h"
#include "foundation/flows/full_screen.h"

struct IContentManifestTransition {
    virtual ~IContentManifestTransition() = default;
    // If you keep anything from the manifest, read it again in NewManifestLoaded.
    HookList<> NewManifestWillLoad, NewManifestLoaded;
    HookList<ChangeInfo> MidChange;  // at every change of the screen, after the two above
};
