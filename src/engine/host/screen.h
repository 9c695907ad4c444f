// Where the game is drawn: in a window, in an invisible picture, or nowhere.
#pragma once
#include "facts.h"

#include <memory>

struct Bitmap;
struct Options;
struct Program;
class Typesetter;
enum class Redraw;

// What has happened to the window since the last frame.
struct WindowChanges {
    bool closed = false;
    bool desktopEnded = false;  // the window is gone as well, so the player can't be asked
    bool focused = true, hidden = false;
    bool uncovered = false;  // parts of its picture may be lost; true until it has been drawn
};

struct WindowSize {
    int width = 0, height = 0;  // while it isn't maximized; 0: the player hasn't chosen any
    bool isMaximized = false;

    bool operator==(const WindowSize&) const = default;
};

class Screen {
public:
    // If the options contain no size, the window gets the last one that the player has chosen, as
    // far as there is room. Without a display, the game runs invisibly. If there is a display that
    // can't be used, throws a sentence.
    Screen(const Program& program, const Options& options, WindowSize last);
    ~Screen();

    // Opens the pictures, and lets the typesetter draw letters.
    void Open(Typesetter& typesetter);

    static bool HasDisplay();
    bool HasWindow() const;         // a visible one
    WindowSize ChosenSize() const;  // the window's size as the player last chose it
    bool HasEvents() const;         // there are unread events
    WindowChanges ReadEvents();     // passes keys and touches on to the input
    void UpdateFacts(HostFacts& facts) const;
    void Raise();  // brings the window to the front

    bool UpdatePanels();  // call this once a frame, after updating the input
    void StartFrame();
    void FinishFrame(Redraw least);
    bool HasPixels() const { return parts_ != nullptr; }
    bool IsIdle() const;     // nothing has to be drawn; see IsWindowIdle
    Bitmap Picture() const;  // the last frame; call this before Show
    void Show();

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;  // null without pixels
    Vector2 size_;
    WindowChanges news_;
    bool hasNewFrame_ = false;
};
