/*
 * Looks up both sets of definitions in the current templates on each call, by the path of their
 * type, and keeps no pointer itself.
 */
#include "AudioAssets.h"

#include "ButtonSounds.h"
#include "FlowMusicDefinitions.h"
#include "engine/node/templates.h"

const FlowMusicDefinitions* AudioAssets::GetFlowMusicDefinitions() const {
    return Templates::Current().FindData<FlowMusicDefinitions>(FlowMusicDefinitions::path);
}
const MenuSoundDefinitions* AudioAssets::GetMenuSoundDefinitions() const {
    return Templates::Current().FindData<MenuSoundDefinitions>(MenuSoundDefinitions::path);
}
