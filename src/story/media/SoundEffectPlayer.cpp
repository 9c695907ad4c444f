#include "SoundEffectPlayer.h"

#include "AudioPlayerFactory.h"
#include "ISoundAssetLoader.h"
#include "ISoundLevels.h"
#include "foundation/random/lottery.h"
#include "foundation/time/clock.h"
#include "ui/sounds/SoundEffectAsset.h"

#include <algorithm>
#include <cmath>

const SoundClip* SoundEffectPlayer::CurrentClip() const {
    return source_ && source_->IsPlaying() ? source_->Clip() : nullptr;
}

void SoundEffectPlayer::Play() {
    if (!services_.levels.IsAllowedToPlaySoundEffects()) return;
    SeededLottery<LoadedSoundData::LoadedClip> lottery(services_.random);
    for (const auto& clip : services_.loader.LoadAudioClips(sound_).clips)
        lottery.Add(clip.definition->randomWeight, clip);
    const LoadedSoundData::LoadedClip clip = lottery.PickRandomItem(false);
    if (!clip.audioClip || IsCoolingDown()) return;
    const auto source = services_.pool.AcquireSoundEffectSource(sound_);
    if (!source) return;
    if (sound_.cooldown > 0) services_.lastPlayed[&sound_] = frameClock.time;
    source_ = source;
    source->SetClip(clip.audioClip);
    source->SetVolume(clip.definition->volume -
                      std::max(sound_.lowerVolumePerPlayingSound, 0.f) *
                          float(services_.pool.NumOfAudioSourcesPlaying()));
    source->SetPitch(NextPitch());
    source->Play();
    EffectPlayed.Raise(sound_);
}

void SoundEffectPlayer::PlaySequential() {
    if (!services_.levels.IsAllowedToPlaySoundEffects()) return;
    // The < is meant: an effect with four clips climbs through five pitches.
    sequentialStep_ = sequentialStep_ < int(sound_.audioData.size()) ? sequentialStep_ + 1 : 0;
    Play();
}

void SoundEffectPlayer::Stop() {
    if (source_) source_->Stop();
}

bool SoundEffectPlayer::IsCoolingDown() const {
    const auto last = services_.lastPlayed.find(&sound_);
    return last != services_.lastPlayed.end() &&
           frameClock.time - last->second < double(sound_.cooldown);
}

float SoundEffectPlayer::NextPitch() {
    float pitch = 1 + sound_.sequentialPitch * float(std::max(sequentialStep_, 0));
    if (const float variance = sound_.pitchVariance; variance > 0)
        pitch *= services_.random.RangeFloat(1 - variance, 1 + variance);
    pitch *= sound_.pitchForAllVariations;
    constexpr float semitone = 1.0594631f;
    return sound_.pitchMode == PitchMode::Tonal ? std::pow(semitone, pitch - 1) : pitch;
}
