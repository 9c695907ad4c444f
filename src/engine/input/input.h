// Mouse, touch and keyboard input of the current frame. The window reports it; commands and tests
// report theirs in the same way, so the game can't tell the difference.
#pragma once
#include "foundation/records/members.h"
#include "foundation/values/vector.h"

#include <array>
#include <limits>
#include <vector>

// Escape is also a phone's back key. F12 must stay last, because Input only has room for the keys
// up to F12.
NAMED_ENUM(Key, Escape, Return, Space, Tab, Backspace, Delete, Left, Right, Up, Down, Home, End,
           PageUp, PageDown, Shift, Control, Alt, A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q,
           R, S, T, U, V, W, X, Y, Z, Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6,
           Digit7, Digit8, Digit9, F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12)

inline constexpr double secondsOfDoubleClick = 0.3;

enum class PointerButton { Left, Right, Middle };  // Input::buttons has room for three
// Ended and Lost must stay last, because code checks with ">= Ended" whether a touch is over.
enum class TouchPhase { Began, Moved, Resting, Ended, Lost };

// All of the first three are true for a key that goes down, up and down again within a frame.
struct Press {
    bool wentDown = false, held = false, wentUp = false;
    bool lost = false;   // released because the focus or the touch was lost, not by the user
    bool again = false;  // the second press of a double click, from its start to its release
    // The next two are only set when the pointer goes down.
    double secondsSinceLast = 0;  // since its last press
    float away = 0;               // the furthest it has been from that press since then, in pixels
};

struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vector2 position{};
};

class KeyCapture;
class TextEntry;

class Input {
public:
    // Positions are in pixels, from the lower left corner of the game's part of the window.
    Vector2 pointer;  // the mouse, or the first finger
    std::array<Press, 3> buttons;
    Vector2 wheel;               // in steps; positive y is away from the user
    std::vector<Touch> touches;  // in the order in which they began
    std::string typed;
    bool isMultiTouch = true;  // false: only one finger at a time counts

    const Press& operator[](PointerButton button) const { return buttons[std::size_t(button)]; }
    const Press& operator[](Key key) const {
        static constexpr Press none;
        return areKeysCaptured_ ? none : keys_[std::size_t(key)];
    }
    bool IsAnythingHeld() const;
    bool IsAnythingPressed() const;
    bool IsInUse() const;  // the player presses, turns the wheel or types

    // Call these to report input. It is visible from the next frame on, or a little later if one
    // frame can't show all of it.
    void MovePointer(Vector2 place);
    void PressButton(PointerButton button, bool down = true);
    void TurnWheel(Vector2 steps);
    void MoveFinger(int finger, TouchPhase phase, Vector2 place);
    void PressKey(Key key, bool down = true);
    void RepeatKey(Key key);  // as if a held key was pressed again; only for text entries
    void Type(std::string text);
    // Text that an input method is still composing. The caret is after this many letters, or at the
    // end.
    void Compose(std::string text, int caret = -1);
    void SelectAll();                  // in the open text entry
    std::string SelectedText() const;  // for the clipboard
    void LoseFocus();                  // releases everything

    TextEntry* Entry() const { return entry_; }  // null unless the player is typing

    // The frame loop calls this once a frame, before the game reads the input.
    void NextFrame();

private:
    friend KeyCapture;
    friend TextEntry;
    struct Event {
        // Those from Keyboard on go to the text entry, if there is one.
        enum Kind { Pointer, Button, Wheel, Finger, Keyboard, Repeat, Text, Draft, Select, Focus };
        Kind kind;
        int number = 0;
        bool down = false;
        TouchPhase phase{};
        Vector2 position{};
        std::string text{};
        int framesWaited = 0;
    };

    template <class Call> bool AnyPress(Call call) const;
    void ForgetLastFrame();
    bool EndsWay(const Event& deed, Vector2 seen) const;
    bool MustWait(const Event& deed) const;
    void Apply(const Event& deed);
    void ApplyTouch(const Event& deed);
    void MoveTo(Vector2 place);
    void PressPointer(bool down);
    void ReleaseAll();

    std::array<Press, std::size_t(Key::F12) + 1> keys_;
    int keyCaptureCount_ = 0;       // how many KeyCapture exist now
    bool areKeysCaptured_ = false;  // whether there were any when the frame began
    std::vector<Event> events_;
    int pointerFinger_ = -1;  // the finger that is the pointer
    Vector2 pressedAt_;
    double pressedTime_ = -std::numeric_limits<double>::infinity();
    float away_ = 0;              // the furthest the pointer has been from pressedAt_ since then
    TextEntry* entry_ = nullptr;  // has the keyboard focus
    bool isTyping_ = false;       // the text entry has been used in this frame
};

inline Input input;

// Reserves all keys for its owner, which is in front of all views, up to the end of the frame in
// which this is destroyed.
class KeyCapture {
public:
    KeyCapture() { ++input.keyCaptureCount_; }
    ~KeyCapture() { --input.keyCaptureCount_; }
    KeyCapture(const KeyCapture&) = delete;
    const Press& operator[](Key key) const { return input.keys_[std::size_t(key)]; }
};
