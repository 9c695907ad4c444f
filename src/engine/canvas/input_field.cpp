#include "input_field.h"

#include "engine/draw/picture.h"
#include "engine/node/node.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"
#include "image.h"
#include "text.h"

#include <cmath>

void InputField::Members(MemberList& m) {
    m("value", value_);
    m("limit", limit_, "Letters; 0 is without one");
    m("severalLines", severalLines_);
    m("text", text_);
    m("hint", hintText_, "Shown while nothing is typed");
    m("active", active_, "Picture while the player types");
}

void InputField::Set(std::string value) {
    value_ = std::move(value);
    if (entry_) End();
    Show();
}

void InputField::Begin() {
    if (entry_) return;
    kept_ = value_;
    entry_ = std::make_unique<TextEntry>(TextEntrySettings{value_, limit_, severalLines_});
    if (Image* const image = Owner().Find<Image>(); image && active_) {
        resting_ = image->picture;
        image->picture = active_;
    }
}

void InputField::End() {
    if (!entry_) return;
    const bool cancelled = entry_->Is() == TextEntry::State::Cancelled;
    entry_.reset();
    if (Image* const image = Owner().Find<Image>(); image && active_) image->picture = resting_;
    if (cancelled) value_ = kept_;
    Show();
    if (!cancelled) Ended.Raise(value_);
}

void InputField::OnUpdate() {
    if (!entry_) return;
    if (entry_->Text() != value_) {
        value_ = entry_->Text();
        Changed.Raise(value_);
    }
    if (entry_ && entry_->Is() != TextEntry::State::Visible) return End();
    Show();
}

void InputField::Show() {
    if (hintText_) hintText_->Owner().SetActive(value_.empty() && !entry_);
    if (!text_) return;
    std::string shown = value_;
    // A caret that blinks. A blank of nearly its width keeps the text from moving.
    if (entry_)
        shown.insert(entry_->Caret(), fmod(frameClock.unscaledTime, 1) < 0.5 ? "|" : "\u2009");
    text_->Set(std::move(shown));
}
