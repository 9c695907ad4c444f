/*
 * Connects each trigger to the control beside it, so that a click looks up the sound for the
 * trigger's type and hands it to the effect player.
 */
#include "ButtonSounds.h"

#include "AudioAssets.h"
#include "IManagedSoundEffectPlayer.h"
#include "engine/canvas/button.h"
#include "engine/node/templates.h"
#include "ui/toolkit/input/UIButton.h"

const SoundEffectAsset* MenuSoundDefinitions::GetButtonSoundEffect(ButtonSound type) const {
    const auto index = std::size_t(type);
    // With three entries, Back has index 3 and gives null, which plays as silence.
    return index < buttonSounds.size() ? buttonSounds[index].asset : nullptr;
}

void ButtonSoundTrigger::Members(MemberList& m) { m("soundType", soundType_); }

ButtonSound ZenthraUIButtonSoundTrigger::SoundType() const {
    const auto* const button = Owner().Find<UIButton>();
    return button && button->clickOnEscapeKey ? ButtonSound::Back : ButtonSound::Normal;
}

void ButtonSoundTriggerController::InitializeComponent(ButtonSoundTrigger& trigger) {
    // Asks for the type at each click, so a change of the trigger or its button counts from the
    // next click on.
    const auto play = [this, &trigger](const auto&...) {
        PlayButtonSoundEffect(trigger.SoundType());
    };
    // Only the first kind found is connected, so a click gives one sound even if the owner has
    // several of these.
    if (auto* const button = trigger.Owner().Find<Button>())
        trigger.clicked = button->Clicked.Connect(play);
    else if (auto* const toggle = trigger.Owner().Find<Toggle>())
        trigger.clicked = toggle->Changed.Connect(play);
    else if (auto* const older = trigger.Owner().Find<UIButton>())
        trigger.clicked = older->Clicked.Connect(play);
}

void ButtonSoundTriggerController::PlayButtonSoundEffect(ButtonSound type) {
    if (const auto* const sounds = audioAssets_.GetMenuSoundDefinitions())
        soundEffectPlayer_.Play(sounds->GetButtonSoundEffect(type));
}
