// The strip of paper on which a line appears letter by letter, and the tag with its speaker's name.
#pragma once
#include "DialogActionData.h"
#include "engine/canvas/text.h"
#include "foundation/events/event.h"
#include "ui/views/stack/GenericView.h"

class SoundEffectTrigger;
class TypeWriterEffectRunner;

struct DialogNameTagConfig {
    std::string Name, Role;
    DialogNameTagPosition Position = DialogNameTagPosition::Off;
    Colour Color;
};

class DialogNameTag : public Component {
public:
    void Members(MemberList& m) override;
    void Set(const DialogNameTagConfig& config);

private:
    Ref<Node> pivot_;                         // the whole tag
    Ref<Node> leftPosition_, rightPosition_;  // the tag takes the layout of one of these
    Ref<Text> nameLabel_, roleLabel_;
    Ref<Graphic> lineImage_;
};

class DialogView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // templates call "Tap" or "InvokeContinueClicked"
    void OnUpdate() override;

    void Set(const std::string& text, Colour speakerColor, const DialogNameTagConfig& nameTag);
    void ToggleDialog(bool enabled) { speech_->SetEnabled(enabled); }
    void Tap();  // completes the text if it's still being typed; otherwise continues
    void InvokeContinueClicked();
    const TypeWriterEffectRunner& SpeechTypeWriter() const;
    bool AwaitsAnswer() const override;  // all letters have appeared

    Event<> ContinueClicked;

private:
    Ref<Text> speech_;
    Ref<DialogNameTag> dialogNameTag_;
    Ref<Node> nextButton_;  // visible once the text is complete
    Ref<SoundEffectTrigger> nextSoundEffect_;
    Ref<TypeWriterEffectRunner> speechTypeWriter_;
    Colour ink_;  // replaces white, which can't be read on paper
};
