// Buttons can be heard: ButtonSoundTrigger: { soundType: "Back" } beside a Button.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "ui/sounds/SoundEffectAsset.h"

struct IAudioAssets;
struct IManagedSoundEffectPlayer;

NAMED_ENUM(ButtonSound, Normal, Selection, Confirmation, Back)

// The sound of each kind, in their order; what isn't there is silent.
struct MenuSoundDefinitions {
    static constexpr const char* path = "LumoraAudio/MenuSoundDefinitions";
    std::vector<SoundEffect> buttonSounds;

    void Members(MemberList& m) { m("buttonSounds", buttonSounds); }
    const SoundEffectAsset* GetButtonSoundEffect(ButtonSound type) const;
};

class ButtonSoundTrigger : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    virtual ButtonSound SoundType() const { return soundType_; }

    Connection clicked;

private:
    ButtonSound soundType_ = ButtonSound::Normal;
};

// Beside a button of the older toolkit, which says itself whether it leads back.
class ZenthraUIButtonSoundTrigger : public ButtonSoundTrigger {
public:
    void Members(MemberList&) override {}
    ButtonSound SoundType() const override;
};

class ButtonSoundTriggerController final : ComponentLifecycleHandler<ButtonSoundTrigger> {
public:
    ButtonSoundTriggerController(IManagedSoundEffectPlayer& soundEffectPlayer,
                                 const IAudioAssets& audioAssets)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          soundEffectPlayer_(soundEffectPlayer),
          audioAssets_(audioAssets) {}

private:
    void InitializeComponent(ButtonSoundTrigger& trigger) override;
    void TeardownComponent(ButtonSoundTrigger& trigger) override { trigger.clicked = {}; }
    void PlayButtonSoundEffect(ButtonSound type);

    IManagedSoundEffectPlayer& soundEffectPlayer_;
    const IAudioAssets& audioAssets_;
};
