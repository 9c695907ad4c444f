// Gives buttons a sound: put ButtonSoundTrigger: { soundType: "Back" } next to a Button.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"
#include "ui/sounds/SoundEffectAsset.h"

struct IAudioAssets;
struct IManagedSoundEffectPlayer;

NAMED_ENUM(ButtonSound, Normal, Selection, Confirmation, Back)

// One sound for each ButtonSound, in the same order. Missing ones are silent.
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

// For buttons of the older toolkit. Those that react to the back key have the sound "Back".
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
