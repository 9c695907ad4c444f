/*
 * Registers the media classes with the container, under the interfaces they serve, and the
 * component and data types that content can use.
 */
#include "ButtonSounds.h"
#include "FlowMusicDefinitions.h"
#include "IAudioSettings.h"
#include "SoundEffectAsset.h"
#include "SoundEffectPlayer.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterMedia(Container& c) {
    // Registered as IAudioSettings, the interface that the effect player below is declared with.
    c.AddClass<AudioAlwaysOn>("AudioAlwaysOn").As<IAudioSettings>();
    c.AddClass<ManagedSoundEffectPlayer, IAudioSettings>("LumoraAudioSystem")
        .As<IManagedSoundEffectPlayer>();
    c.AddClass<ButtonSoundTriggerController, IManagedSoundEffectPlayer>("ButtonSounds");
}

void RegisterMediaClasses() {
    RegisterComponent<ButtonSoundTrigger>("ButtonSoundTrigger");
    // The path comes from the type itself, so a change there applies here too.
    RegisterData<FlowMusicDefinitions>(FlowMusicDefinitions::path);
    RegisterData<MenuSoundDefinitions>(MenuSoundDefinitions::path);
    RegisterData<SoundEffectAsset>("SoundEffects/");
    // The recipes of clips are checked by the tool that makes them.
    AddTextFiles("sounds/", [](std::string_view) { return std::string(); });
}
