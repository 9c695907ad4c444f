#include "input.h"

#include "foundation/time/clock.h"
#include "text_entry.h"

#include <algorithm>
#include <utility>

// ---------------------------------------------------------------- reading
template <class Call> bool Input::AnyPress(Call call) const {
    return std::ranges::any_of(buttons, call) || std::ranges::any_of(keys_, call);
}

bool Input::IsAnythingHeld() const {
    return !touches.empty() || AnyPress([](const Press& press) { return press.held; });
}

bool Input::IsAnythingPressed() const {
    return AnyPress([](const Press& press) { return press.wentDown; });
}

bool Input::IsInUse() const {
    return isTyping_ || IsAnythingHeld() || IsAnythingPressed() || wheel != Vector2();
}

// ---------------------------------------------------------------- reporting
void Input::MovePointer(Vector2 place) { events_.push_back({Event::Pointer, 0, false, {}, place}); }

void Input::PressButton(PointerButton button, bool down) {
    events_.push_back({Event::Button, int(button), down});
}

void Input::TurnWheel(Vector2 steps) { events_.push_back({Event::Wheel, 0, false, {}, steps}); }

void Input::MoveFinger(int finger, TouchPhase phase, Vector2 place) {
    events_.push_back({Event::Finger, finger, false, phase, place});
}

void Input::PressKey(Key key, bool down) { events_.push_back({Event::Keyboard, int(key), down}); }

void Input::RepeatKey(Key key) { events_.push_back({Event::Repeat, int(key)}); }

void Input::Type(std::string text) {
    events_.push_back({Event::Text, 0, false, {}, {}, std::move(text)});
}

void Input::Compose(std::string text, int caret) {
    events_.push_back({Event::Draft, caret, false, {}, {}, std::move(text)});
}

void Input::SelectAll() { events_.push_back({.kind = Event::Select}); }

std::string Input::SelectedText() const {
    return entry_ && entry_->IsAllSelected() ? entry_->Text() : "";
}

void Input::LoseFocus() { events_.push_back({.kind = Event::Focus}); }

// ---------------------------------------------------------------- frames
void Input::NextFrame() {
    ForgetLastFrame();
    areKeysCaptured_ = keyCaptureCount_ > 0;
    const Vector2 seen = pointer;
    bool someWait = false;
    for (const Event& deed : std::exchange(events_, {})) {
        // Clicks that have waited three frames aren't held back any longer, so fast clicking builds
        // up no queue. Fingers still are, since a touch must begin in one frame and end in a later
        // one.
        const bool isLate = deed.framesWaited >= 3;
        someWait |= (!isLate && EndsWay(deed, seen)) ||
                    (MustWait(deed) && (!isLate || deed.kind == Event::Finger));
        if (someWait)
            ++events_.emplace_back(deed).framesWaited;
        else
            Apply(deed);
    }
}

// Whether this releases a pointer that was just moved. The release then waits for the next frame,
// so that code which only reads what is held sees the move too. A tap with a slight tremble doesn't
// wait.
bool Input::EndsWay(const Event& deed, Vector2 seen) const {
    constexpr float tremble = 8;  // pixels
    const bool ends = deed.kind == Event::Finger ? deed.phase >= TouchPhase::Ended
                                                 : deed.kind == Event::Button && !deed.down;
    const Press& press = buttons[0];
    return ends && press.held && !press.wentDown && Length(pointer - seen) > tremble;
}

// Whether this must wait for the next frame, with everything after it. A press and its release keep
// their place, so a move in the same frame waits. So does the second press of a double click,
// because the first one may have opened something in front by then.
bool Input::MustWait(const Event& deed) const {
    if (deed.kind == Event::Button && deed.down && buttons[std::size_t(deed.number)].wentUp)
        return true;
    const bool isFinger = deed.kind == Event::Finger;
    const auto touch = std::ranges::find(touches, deed.number, &Touch::finger);
    if (isFinger && touch != touches.end())
        return touch->phase == TouchPhase::Began || touch->phase >= TouchPhase::Ended;
    const bool movesPointer = deed.kind == Event::Pointer || (isFinger && pointerFinger_ < 0);
    return movesPointer && std::ranges::any_of(buttons, [](const Press& press) {
               return press.wentDown || press.wentUp;
           });
}

void Input::ForgetLastFrame() {
    for (Press& press : buttons) press = {.held = press.held, .again = press.held && press.again};
    for (Press& press : keys_) press = {.held = press.held};
    std::erase_if(touches, [](const Touch& touch) { return touch.phase >= TouchPhase::Ended; });
    for (Touch& touch : touches) touch.phase = TouchPhase::Resting;
    wheel = {};
    typed.clear();
    isTyping_ = false;
}

static void Apply(Press& press, bool down) {
    (down ? press.wentDown : press.wentUp) |= press.held != down;
    press.held = down;
}

static void Lose(Press& press) {
    press.lost |= press.held;
    Apply(press, false);
}

void Input::Apply(const Event& deed) {
    isTyping_ |= entry_ && deed.kind >= Event::Keyboard;
    switch (deed.kind) {
        case Event::Pointer: MoveTo(deed.position); break;
        case Event::Button:
            if (deed.number == int(PointerButton::Left))
                PressPointer(deed.down);
            else
                ::Apply(buttons[std::size_t(deed.number)], deed.down);
            break;
        case Event::Wheel: wheel += deed.position; break;
        case Event::Finger: ApplyTouch(deed); break;
        case Event::Keyboard:
            if (entry_ && deed.down && Key(deed.number) != Key::Shift)
                entry_->Press(Key(deed.number));
            else
                ::Apply(keys_[std::size_t(deed.number)], deed.down);
            break;
        case Event::Repeat:
            if (entry_) entry_->Press(Key(deed.number));
            break;
        case Event::Text:
            if (entry_)
                entry_->Type(deed.text);
            else
                typed += deed.text;
            break;
        case Event::Draft:
            if (entry_) entry_->Compose(deed.text, deed.number);
            break;
        case Event::Select:
            if (entry_) entry_->SelectAll();
            break;
        case Event::Focus: ReleaseAll(); break;
    }
}

void Input::MoveTo(Vector2 place) {
    away_ = std::max(away_, Length(place - pressedAt_));
    pointer = place;
}

// Moving away between two presses prevents a double click.
void Input::PressPointer(bool down) {
    constexpr float elsewhere = 50;  // pixels; less is just a trembling hand
    Press& press = buttons[0];
    if (down && !press.held) {
        const double now = frameClock.unscaledTime;
        // If frames are slow, this press may have happened almost a frame ago.
        press.secondsSinceLast = now - pressedTime_ - frameClock.unscaledStep;
        press.away = std::exchange(away_, 0);
        press.again = press.secondsSinceLast < secondsOfDoubleClick && press.away <= elsewhere;
        pressedTime_ = now;
        pressedAt_ = pointer;
    }
    ::Apply(press, down);
}

void Input::ApplyTouch(const Event& deed) {
    const bool begins = deed.phase == TouchPhase::Began, ends = deed.phase >= TouchPhase::Ended;
    auto touch = std::ranges::find(touches, deed.number, &Touch::finger);
    if (touch == touches.end()) {
        if (!begins || (!isMultiTouch && !touches.empty())) return;
        touch = touches.insert(touch, Touch{deed.number});
        if (pointerFinger_ < 0) pointerFinger_ = deed.number;
    }
    touch->position = deed.position;
    touch->phase = deed.phase;
    if (pointerFinger_ != deed.number) return;
    MoveTo(deed.position);
    if (deed.phase == TouchPhase::Lost)
        Lose(buttons[0]);
    else
        PressPointer(!ends);
    if (ends) pointerFinger_ = -1;
}

void Input::ReleaseAll() {
    for (Press& press : buttons) Lose(press);
    for (Press& press : keys_) Lose(press);
    for (Touch& touch : touches) touch.phase = TouchPhase::Lost;
    pointerFinger_ = -1;
    if (entry_) entry_->Close(TextEntry::State::LostFocus);
}
