// An effect that a screen plays when it is asked to: SoundEffectTrigger: { soundEffect: "board/win"
// }
#pragma once
#include "SoundEffectAsset.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"

struct IManagedSoundEffectPlayer;
struct IMusicController;
class SoundEffectTriggerController;

class SoundEffectTrigger : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Initialise(SoundEffectTriggerController& controller) { controller_ = &controller; }
    void Play();

private:
    SoundEffect soundEffect_;
    bool duckMusicVolume_ = false;
    SoundEffectTriggerController* controller_ = nullptr;
};

class SoundEffectTriggerController final : ComponentLifecycleHandler<SoundEffectTrigger> {
public:
    SoundEffectTriggerController(IManagedSoundEffectPlayer& soundEffectPlayer,
                                 IMusicController& musicController)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          soundEffectPlayer_(soundEffectPlayer),
          musicController_(musicController) {}

    void PlaySoundEffect(const SoundEffectAsset* soundEffect, bool duckMusic);

private:
    void InitializeComponent(SoundEffectTrigger& trigger) override { trigger.Initialise(*this); }

    IManagedSoundEffectPlayer& soundEffectPlayer_;
    IMusicController& musicController_;
};
