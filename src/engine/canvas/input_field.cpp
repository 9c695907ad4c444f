#include "input_field.h"

#include "canvas.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/picture.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "engine/text/text_marks.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"
#include "image.h"
#include "pointer_dispatcher.h"
#include "text.h"

#include <algorithm>
#include <cmath>

static std::string HighlightSelection(const std::string& typed) {
    return typed.empty() ? "" : "<color=lagoon>" + EscapeMarks(typed) + "</color>";
}

void InputField::Members(MemberList& m) {
    m("value", value_);
    m("limit", limit_, "The most characters that it takes; 0 is unlimited");
    m("severalLines", severalLines_);
    m("returnEnds", returnEnds_, "Return ends typing; with Shift, it starts a new line");
    m("text", text_);
    m("hint", hintText_, "Shown while nothing is typed");
    m("active", active_, "Picture while the player types");
}

std::string InputField::Hint() const { return hintText_ ? hintText_->Get() : ""; }

void InputField::Set(std::string value) {
    value_ = std::move(value);
    isSuggestion_ = false;
    if (entry_) Leave();
    Show();
}

void InputField::SetSuggestion(std::string value) {
    Set(std::move(value));
    isSuggestion_ = true;
}

// A double click selects all text.
void InputField::OnPointer(const PointerEvent& event) {
    Begin();
    if (event.clicks == 2) entry_->SelectAll();
}

void InputField::Begin() {
    if (entry_) return;
    originalValue_ = value_;
    tookTouches_ = false;
    entry_ =
        std::make_unique<TextEntry>(TextEntrySettings{value_, limit_, severalLines_, returnEnds_});
    if (std::exchange(isSuggestion_, false)) entry_->SelectAll();
    if (Image* const image = Owner().Find<Image>(); image && active_) {
        resting_ = image->picture;
        image->picture = active_;
    }
}

void InputField::End(TextEntry::State how) {
    if (!entry_) return;
    entry_->Close(how);
    ApplyTypedText();
    if (entry_) Leave();
}

void InputField::ApplyTypedText() {
    if (entry_->Text() == value_) return;
    value_ = entry_->Text();
    Changed.Raise(value_);
}

void InputField::Leave() {
    const TextEntry::State how = entry_->Is();
    const std::string typed = entry_->Text();
    const bool cancelled = how == TextEntry::State::Cancelled;
    entry_.reset();
    if (Image* const image = Owner().Find<Image>(); image && active_) image->picture = resting_;
    if (cancelled) value_ = originalValue_;
    Show();
    if (!cancelled) Ended.Raise(value_);
    Closed.Raise(how, typed);
}

bool InputField::IsTouchedOutside() const {
    if (!input[PointerButton::Left].wentDown) return false;
    const Node* const touched = PointerDispatcher().FindTouched(input.pointer);
    return !touched || !touched->IsBelow(Owner());
}

void InputField::OnUpdate() {
    if (!entry_) return;
    if (IsTouchedOutside()) entry_->Close(TextEntry::State::LostFocus);
    ApplyTypedText();
    const bool takesTouches = TakesTouches(Owner());
    const bool isCovered = !takesTouches && tookTouches_;  // false while its view is still opening
    tookTouches_ |= takesTouches;
    if (entry_ && (isCovered || entry_->Is() != TextEntry::State::Visible)) return End();
    Show();
}

void InputField::Show() {
    if (hintText_) hintText_->Owner().SetActive(value_.empty() && !entry_);
    if (!text_) return;
    if (severalLines_ && text_->Style().even) {
        TextStyle style = text_->Style();
        style.colour = text_->colour;
        style.even = false;  // otherwise lines would jump while typing
        text_->SetStyle(style);
    }
    text_->Set(!entry_                   ? EscapeMarks(value_)
               : entry_->IsAllSelected() ? HighlightSelection(value_)
                                         : TextWithCaret());
    severalLines_ ? ShowCaretLine() : ShowCaret();
    if (entry_) ReportCaretPosition();
}

std::string InputField::TextBeforeCaret() const {
    return value_.substr(0, entry_->Caret()) +
           entry_->Composed().substr(0, entry_->CaretInComposed());
}

// The caret blinks. While invisible it keeps its space, or a word at the end of a line would jump.
std::string InputField::TextWithCaret() const {
    const std::size_t place = entry_->Caret(), caret = entry_->CaretInComposed();
    const std::string& composed = entry_->Composed();
    const bool isSeen = fmod(frameClock.unscaledTime, 1) < 0.5;
    return EscapeMarks(value_.substr(0, place)) + HighlightSelection(composed.substr(0, caret)) +
           (isSeen ? "|" : "<color=ink 0>|</color>") + HighlightSelection(composed.substr(caret)) +
           EscapeMarks(value_.substr(place));
}

// Moves the line so that the caret is visible, or shows its beginning if the player isn't typing.
void InputField::ShowCaret() {
    Node& line = text_->Owner();
    float& shift = line.position.x;
    if (!entry_) return void(shift = 0);
    const auto width = [this](std::string text) {
        return Typesetter::Current()->Set(EscapeMarks(text) + "|", text_->Style())->Size().x;
    };
    const float room =
        line.Parent()->GetRectangle().Size().x - 2 * line.GetRectangle().AreaInParent().x;
    const float behindCaret = width(TextBeforeCaret());
    const float all = width(value_ + entry_->Composed());
    shift = std::min(shift, room - behindCaret);
    shift = std::max({shift, width("") - behindCaret, std::min(0.0f, room - all)});
}

// Like ShowCaret, but moves the text vertically, for a field with more lines than fit.
void InputField::ShowCaretLine() {
    const Node& text = text_->Owner();
    float& shift = text_->Owner().position.y;
    if (!entry_) return void(shift = 0);
    const float box = text.Parent()->GetRectangle().Size().y;
    const Rect place = text.GetRectangle().AreaInParent();
    const float room = box - 2 * (box - place.y - place.height);
    const auto set = [&](const std::string& lines) {
        return Typesetter::Current()->Set(EscapeMarks(lines) + "|", text_->Style(),
                                          {place.width, 0});
    };
    const auto before = set(TextBeforeCaret());
    const float below = before->Size().y, line = below / float(before->LineCount());
    const auto past = [&](float high) {
        return std::max(line * std::ceil((high - room) / line), 0.0f);
    };
    const float all = set(value_ + entry_->Composed())->Size().y;
    shift = std::max(std::min({shift, below - line, past(all)}), past(below));
}

// Passes the caret's position on the screen to the text entry. In a field with several lines, x is
// always at the left edge.
void InputField::ReportCaretPosition() const {
    const Canvas* const canvas = FindTopCanvas(Owner());
    const Camera* const camera = canvas ? canvas->GetCamera() : nullptr;
    if (!camera) return;
    const Node& text = text_->Owner();
    const Rect area = text.GetRectangle().Local();
    const auto before =
        Typesetter::Current()->Set(EscapeMarks(TextBeforeCaret()) + "|", text_->Style(),
                                   severalLines_ ? Vector2{area.width, 0} : Vector2());
    const Vector2 size = before->Size();
    const Vector2 low =
        severalLines_ ? area.TopLeft() - Vector2{0, size.y} : area.Low() + Vector2{size.x, 0};
    const auto onScreen = [&](Vector2 place) {
        return Vector2(camera->WorldToScreen(text.WorldMatrix()(place)));
    };
    const Vector2 from = onScreen(low);
    const float high = severalLines_ ? size.y / float(before->LineCount()) : area.height;
    entry_->caretPlace = {from.x, from.y, 1, onScreen(low + Vector2{0, high}).y - from.y};
}
