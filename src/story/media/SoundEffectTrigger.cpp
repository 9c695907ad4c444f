#include "SoundEffectTrigger.h"

#include "AudioPlayerFactory.h"
#include "SoundActions.h"

void SoundEffectTrigger::Members(MemberList& m) {
    m("soundEffect", soundEffect_);
    m("duckMusicVolume", duckMusicVolume_, "Lowers the music while the effect plays");
}

void SoundEffectTrigger::Actions(ActionList& a) {
    a("Play", [this] { Play(); });
}

void SoundEffectTrigger::Play() {
    if (controller_) controller_->PlaySoundEffect(soundEffect_, duckMusicVolume_);
}

void SoundEffectTrigger::PlayWithRisingPitch() {
    if (!controller_ || !soundEffect_.asset) return;
    if (!risingPlayer_) risingPlayer_ = controller_->CreatePlayer(*soundEffect_.asset);
    risingPlayer_->PlaySequential();
}

std::shared_ptr<ISoundEffectPlayer> SoundEffectTriggerController::CreatePlayer(
    const SoundEffectAsset& soundEffect) {
    return playerFactory_.CreateSoundEffectPlayer(soundEffect);
}

void SoundEffectTriggerController::PlaySoundEffect(const SoundEffectAsset* soundEffect,
                                                   bool duckMusic) {
    ::PlaySoundEffect(soundEffect, DuckMusic(duckMusic), soundEffectPlayer_, musicController_);
}
