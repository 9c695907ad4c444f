/*
 * Names the members of the sound records, and turns paths of sounds into pointers to their assets
 * and back. FromText puts the folder of the asset type in front of a path and looks it up, while
 * EffectName and Name cut the folder off again.
 */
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

void SoundAsset::OnMembersRead() {
    // The result is dropped, as the call is only there to load the clip.
    for (const ClipEntry& entry : audioData) FindSoundClip(entry.audioClip);
}

namespace {
template <class Asset> std::string NameOfAsset(const Asset* asset) {
    // The path must begin with the folder, as only its length is used: "SoundEffects/board/land"
    // loses 13 letters and becomes "board/land".
    return Templates::Current().PathOfData(asset).substr(std::string_view(Asset::folder).size());
}

// Always returns true, because FindData has already reported any errors.
template <class Asset>
bool ReadNamed(std::string_view path, NamedSound<Asset>& sound, MemberList& list) {
    // Clears the old asset too, so an empty path leaves the sound empty.
    sound = {std::string(path), nullptr};
    if (!path.empty())
        sound.asset = Templates::Current().FindData<Asset>(Asset::folder + sound.path, list);
    return true;
}
}  // namespace

std::string SoundEffectAsset::EffectName() const { return NameOfAsset(this); }
std::string MusicAsset::Name() const { return NameOfAsset(this); }

bool FromText(std::string_view path, SoundEffect& sound, MemberList& list) {
    return ReadNamed(path, sound, list);
}
bool FromText(std::string_view path, Music& music, MemberList& list) {
    return ReadNamed(path, music, list);
}
