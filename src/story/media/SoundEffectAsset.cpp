#include "SoundEffectAsset.h"

#include "engine/node/templates.h"
#include "engine/sound/clip.h"

void ClipEntry::Members(MemberList& m) {
    m("audioClip", audioClip);
    m("volume", volume);
    m("randomWeight", randomWeight);
}

void SoundAsset::Members(MemberList& m) {
    m("audioData", audioData);
    m("maxPool", maxPool);
    m("ignoreAtMaxPoolSize", ignoreAtMaxPoolSize);
}

void SoundEffectAsset::Members(MemberList& m) {
    SoundAsset::Members(m);
    m("cooldown", cooldown);
    m("pitchVariance", pitchVariance);
    m("pitchForAllVariations", pitchForAllVariations);
    m("sequentialPitch", sequentialPitch);
    m("pitchMode", pitchMode);
    m("lowerVolumePerPlayingSound", lowerVolumePerPlayingSound);
}

void SoundEffectAsset::OnMembersRead() {
    for (const ClipEntry& entry : audioData) FindSoundClip(entry.audioClip);
}

bool FromText(std::string_view path, SoundEffect& sound, MemberList& list) {
    sound = {std::string(path), nullptr};
    if (!path.empty())
        sound.asset =
            Templates::Current().FindData<SoundEffectAsset>("SoundEffects/" + sound.path, list);
    return true;  // what is wrong has been told
}
