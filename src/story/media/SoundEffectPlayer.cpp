#include "SoundEffectPlayer.h"

#include "ISoundLevels.h"
#include "SoundEffectAsset.h"
#include "engine/sound/clip.h"
#include "foundation/random/lottery.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

const SoundClip* SoundEffectPlayer::CurrentClip() const {
    return source_ && source_->IsPlaying() ? source_->Clip() : nullptr;
}

void SoundEffectPlayer::Play() {
    if (!sound_ || !services_.settings.IsAllowedToPlaySoundEffects()) return;
    SeededLottery<const ClipEntry*> lottery(services_.random);
    for (const ClipEntry& entry : sound_->audioData) lottery.Add(entry.randomWeight, &entry);
    const ClipEntry* const entry = lottery.PickRandomItem(false);
    const SoundClip* const clip = entry ? FindSoundClip(entry->audioClip) : nullptr;
    if (!clip || IsCoolingDown()) return;
    const auto source = services_.pool.AcquireSoundEffectSource(*sound_);
    if (!source) return;
    source_ = source;
    source->SetClip(clip);
    source->SetVolume(entry->volume - std::max(sound_->lowerVolumePerPlayingSound, 0.f) *
                                          float(services_.pool.NumOfAudioSourcesPlaying()));
    source->SetPitch(NextPitch());
    source->Play();
}

void SoundEffectPlayer::PlaySequential() {
    if (!sound_ || !services_.settings.IsAllowedToPlaySoundEffects()) return;
    sequentialStep_ = sequentialStep_ < int(sound_->audioData.size()) ? sequentialStep_ + 1 : 0;
    Play();
}

void SoundEffectPlayer::Stop() {
    if (source_) source_->Stop();
}

bool SoundEffectPlayer::IsCoolingDown() {
    const double now = frameClock.time;
    if (lastPlayed_ && now - *lastPlayed_ < double(sound_->cooldown)) return true;
    lastPlayed_ = now;
    return false;
}

float SoundEffectPlayer::NextPitch() {
    float pitch = 1 + sound_->sequentialPitch * float(std::max(sequentialStep_, 0));
    if (const float variance = sound_->pitchVariance; variance > 0)
        pitch *= services_.random.RangeFloat(1 - variance, 1 + variance);
    pitch *= sound_->pitchForAllVariations;
    constexpr float semitone = 1.0594631f;
    return sound_->pitchMode == PitchMode::Tonal ? std::pow(semitone, pitch - 1) : pitch;
}

std::shared_ptr<ISoundEffectPlayer> ManagedSoundEffectPlayer::Play(const SoundEffectAsset* sound) {
    auto player = std::make_shared<SoundEffectPlayer>(services_, sound);
    player->Play();
    return player;
}
