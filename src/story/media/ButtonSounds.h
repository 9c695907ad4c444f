// Buttons can be heard: ButtonSoundTrigger: { soundType: "Back" } beside a Button.
#pragma once
#include "SoundEffectAsset.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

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

    ButtonSound soundType = ButtonSound::Normal;
    Connection clicked;
};

class ButtonSoundTriggerController final : ComponentLifecycleHandler<ButtonSoundTrigger> {
public:
    explicit ButtonSoundTriggerController(IManagedSoundEffectPlayer& soundEffectPlayer);

private:
    void InitializeComponent(ButtonSoundTrigger& trigger) override;
    void TeardownComponent(ButtonSoundTrigger& trigger) override { trigger.clicked = {}; }
    void PlayButtonSoundEffect(ButtonSound type);

    IManagedSoundEffectPlayer& soundEffectPlayer_;
};
