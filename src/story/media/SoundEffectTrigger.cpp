#include "SoundEffectTrigger.h"

#include "SoundActions.h"

void SoundEffectTrigger::Members(MemberList& m) {
    m("soundEffect", soundEffect_);
    m("duckMusicVolume", duckMusicVolume_, "The music steps back meanwhile");
}

void SoundEffectTrigger::Actions(ActionList& a) {
    a("Play", [this] { Play(); });
}

void SoundEffectTrigger::Play() {
    if (controller_) controller_->PlaySoundEffect(soundEffect_, duckMusicVolume_);
}

void SoundEffectTriggerController::PlaySoundEffect(const SoundEffectAsset* soundEffect,
                                                   bool duckMusic) {
    ::PlaySoundEffect(soundEffect, DuckMusic(duckMusic), soundEffectPlayer_, musicController_);
}
