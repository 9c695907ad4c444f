#include "ButtonSounds.h"

#include "IManagedSoundEffectPlayer.h"
#include "engine/canvas/button.h"
#include "engine/node/templates.h"

const SoundEffectAsset* MenuSoundDefinitions::GetButtonSoundEffect(ButtonSound type) const {
    const auto index = std::size_t(type);
    return index < buttonSounds.size() ? buttonSounds[index].asset : nullptr;
}

void ButtonSoundTrigger::Members(MemberList& m) { m("soundType", soundType); }

ButtonSoundTriggerController::ButtonSoundTriggerController(
    IManagedSoundEffectPlayer& soundEffectPlayer)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      soundEffectPlayer_(soundEffectPlayer) {}

void ButtonSoundTriggerController::InitializeComponent(ButtonSoundTrigger& trigger) {
    if (auto* const button = trigger.Owner().Find<Button>())
        trigger.clicked =
            button->Clicked.Connect([this, &trigger] { PlayButtonSoundEffect(trigger.soundType); });
}

// Read with the first click: a game starts without sounds.
void ButtonSoundTriggerController::PlayButtonSoundEffect(ButtonSound type) {
    const auto* const sounds =
        Templates::Current().FindData<MenuSoundDefinitions>(MenuSoundDefinitions::path);
    if (sounds) soundEffectPlayer_.Play(sounds->GetButtonSoundEffect(type));
}
