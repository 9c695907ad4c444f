// Commands that put debug textures on what the player sees.
#pragma once
#include "DebugTexture.h"

class Commands;
struct ICharacterPlacementController;
struct ILocationSwitcher;

struct TextureDebugToolsSystem {
    TextureDebugToolsSystem(Commands& commands, ICharacterPlacementController& characters,
                            ILocationSwitcher& locations);
    DebugTexture debugTexture;
};
