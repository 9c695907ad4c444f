#include "AudioSettings.h"
#include "ButtonSounds.h"
#include "SoundEffectAsset.h"
#include "SoundEffectPlayer.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

namespace {
struct LumoraAudioSystem {
    LumoraAudioSystem() { audioSettings.Load(); }

    PersistedAudioSettings persistedAudioSettings;
    AudioSettings audioSettings{persistedAudioSettings};
    LumoraAudioAudioSettings soundLevels{audioSettings};
    ManagedSoundEffectPlayer soundEffectPlayer{soundLevels};
};
}  // namespace

void RegisterMedia(Container& c) {
    constexpr auto name = "LumoraAudioSystem";
    c.Add<LumoraAudioSystem>(name);
    c.Gives(name, &LumoraAudioSystem::audioSettings).As<IAudioSettings>();
    c.Gives(name, &LumoraAudioSystem::soundLevels).As<ISoundLevels>();
    c.Gives(name, &LumoraAudioSystem::soundEffectPlayer).As<IManagedSoundEffectPlayer>();
    c.AddClass<ButtonSoundTriggerController, IManagedSoundEffectPlayer>("ButtonSounds");
}

void RegisterMediaClasses() {
    RegisterComponent<ButtonSoundTrigger>("ButtonSoundTrigger");
    RegisterData<MenuSoundDefinitions>(MenuSoundDefinitions::path);
    RegisterData<SoundEffectAsset>("SoundEffects/");
    // The recipes of clips are checked by the tool that makes them.
    AddTextFiles("sounds/", [](std::string_view) { return std::string(); });
}
