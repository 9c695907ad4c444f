/*
 * Starts a landing's effects and picks the sound for it: Land raises an event that the handler has
 * connected to Play.
 */
#include "LandingSound.h"

#include "IRewardEffectTransformInfo.h"
#include "engine/node/node.h"
#include "foundation/time/clock.h"
#include "story/media/IManagedSoundEffectPlayer.h"

#include <algorithm>

void PlayLandingEffects(const Node& node) {
    if (auto* const impact = node.Find<IImpactEffect>()) impact->TriggerImpactEffect();
    if (auto* const sound = node.Find<LandingSound>()) sound->Land();
}

void LandingSoundHandler::InitializeComponent(LandingSound& sound) {
    connections_[&sound] = sound.Landed.Connect([this, &sound] { Play(sound); });
}

void LandingSoundHandler::Play(const LandingSound& sound) {
    if (sound.sounds.empty()) return;
    constexpr double pause = 0.4;  // seconds after which a new series begins
    Series& series = series_[sound.sounds.front().path];
    // With three sounds, landings at 1.0, 1.2 and 1.5 s play the first, second and third, and
    // further quick ones the third again.
    series.count = frameClock.time - series.last < pause ? series.count + 1 : 0;
    series.last = frameClock.time;
    player_.Play(sound.sounds[std::min(series.count, sound.sounds.size() - 1)]);
}
