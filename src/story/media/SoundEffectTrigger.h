// Plays an effect when "Play" is called: SoundEffectTrigger: { soundEffect: "board/win" }
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "ui/sounds/SoundEffectAsset.h"

struct IAudioPlayerFactory;
struct IManagedSoundEffectPlayer;
struct IMusicController;
struct ISoundEffectPlayer;
class SoundEffectTriggerController;

class SoundEffectTrigger : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Initialise(SoundEffectTriggerController& controller) { controller_ = &controller; }
    void Play();
    void PlayWithRisingPitch();  // higher each time, see PlaySequential

private:
    SoundEffect soundEffect_;
    bool duckMusicVolume_ = false;
    SoundEffectTriggerController* controller_ = nullptr;
    std::shared_ptr<ISoundEffectPlayer> risingPlayer_;
};

class SoundEffectTriggerController final : ComponentLifecycleHandler<SoundEffectTrigger> {
public:
    SoundEffectTriggerController(IAudioPlayerFactory& playerFactory,
                                 IManagedSoundEffectPlayer& soundEffectPlayer,
                                 IMusicController& musicController)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          playerFactory_(playerFactory),
          soundEffectPlayer_(soundEffectPlayer),
          musicController_(musicController) {}

    void PlaySoundEffect(const SoundEffectAsset* soundEffect, bool duckMusic);
    std::shared_ptr<ISoundEffectPlayer> CreatePlayer(const SoundEffectAsset& soundEffect);

private:
    void InitializeComponent(SoundEffectTrigger& trigger) override { trigger.Initialise(*this); }

    IAudioPlayerFactory& playerFactory_;
    IManagedSoundEffectPlayer& soundEffectPlayer_;
    IMusicController& musicController_;
};
