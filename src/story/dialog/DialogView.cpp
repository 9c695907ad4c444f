/*
 * Shows the text of a line with a typewriter effect, and a tag with the speaker's name. Set starts
 * a line; a tap during typing completes the text, and a tap after that raises ContinueClicked. The
 * next button follows the typewriter at every update.
 */
#include "DialogView.h"

#include "engine/node/rectangle.h"
#include "foundation/records/members.h"
#include "story/media/SoundEffectTrigger.h"
#include "ui/views/effects/TypeWriterEffectRunner.h"

// ---------------------------------------------------------------- the tag
void DialogNameTag::Members(MemberList& m) {
    m("pivot", pivot_);
    m("leftPosition", leftPosition_);
    m("rightPosition", rightPosition_);
    m("nameLabel", nameLabel_);
    m("roleLabel", roleLabel_);
    m("lineImage", lineImage_);
}

void DialogNameTag::Set(const DialogNameTagConfig& config) {
    using enum DialogNameTagPosition;
    pivot_->SetActive(config.Position != Off);
    // The labels keep their old contents here, which doesn't matter while the tag is hidden.
    if (config.Position == Off) return;
    Node& place = config.Position == Left ? *leftPosition_ : *rightPosition_;
    // The left and right nodes serve only as markers: the tag takes over the placement of one, and
    // they stay where they are.
    pivot_->GetRectangle().Write(place.GetRectangle().GetPlacement());
    nameLabel_->Set(config.Name);
    roleLabel_->Set(config.Role);
    nameLabel_->colour = roleLabel_->colour = lineImage_->colour = config.Color;
}

// ---------------------------------------------------------------- the strip
void DialogView::Members(MemberList& m) {
    m("speech", speech_);
    m("dialogNameTag", dialogNameTag_);
    m("nextButton", nextButton_);
    m("nextSoundEffect", nextSoundEffect_);
    m("speechTypeWriter", speechTypeWriter_);
    m("ink", ink_, "Colour of lines without a speaker");
}

void DialogView::Actions(ActionList& a) {
    a("Tap", [this] { Tap(); });
    a("InvokeContinueClicked", [this] { InvokeContinueClicked(); });
}

// Checked at each update because typing can end by itself as well as by a tap.
void DialogView::OnUpdate() { nextButton_->SetActive(speechTypeWriter_->IsDone()); }

void DialogView::Set(const std::string& text, Colour speakerColor,
                     const DialogNameTagConfig& nameTag) {
    speech_->Set(text);
    // The default colour stands for no speaker, so a speaker with exactly that colour also gets
    // the ink.
    speech_->colour = speakerColor == Colour() ? ink_ : speakerColor;
    dialogNameTag_->Set(nameTag);
    // Hidden at once instead of at the next update, since the button may still be showing from the
    // line before.
    nextButton_->SetActive(false);
    // Comes after the new text is set, so that the effect starts over with that text.
    speechTypeWriter_->Restart();
}

void DialogView::Tap() {
    if (speechTypeWriter_->IsDone())
        InvokeContinueClicked();
    else
        speechTypeWriter_->Finish();
}

// Templates can also call this directly, which continues even while the text is being typed.
void DialogView::InvokeContinueClicked() {
    nextSoundEffect_->Play();
    ContinueClicked.Raise();
}

const TypeWriterEffectRunner& DialogView::SpeechTypeWriter() const { return *speechTypeWriter_; }
// Tests IsRunning, as the idle timer of the dialog controller does, whereas the button and Tap go
// by IsDone.
bool DialogView::AwaitsAnswer() const { return !speechTypeWriter_->IsRunning(); }
