// Where the game is seen: a window, a picture that nobody sees while it is drawn, or nothing.
#pragma once
#include "facts.h"

#include <memory>

struct Bitmap;
struct Options;
struct Program;
class Typesetter;
enum class Redraw;

// What has happened to the window since the last frame.
struct WindowNews {
    bool closed = false;
    bool desktopEnded = false;  // and with it the window: nobody can be asked any more
    bool focused = true, hidden = false;
    bool uncovered = false;  // parts of it may have been lost
};

struct WindowSize {
    int width = 0, height = 0;  // of one that isn't maximized; 0: nobody has chosen them
    bool isMaximized = false;

    bool operator==(const WindowSize&) const = default;
};

class Screen {
public:
    // A window without a size of its own gets the last one that the player has given it, as far as
    // there is room. Throws a sentence when there is no display or no way to draw.
    Screen(const Program& program, const Options& options, WindowSize last);
    ~Screen();

    // Reads the pictures, and lets letters be drawn.
    void Open(Typesetter& typesetter);

    static bool HasDisplay();
    bool HasWindow() const;         // that somebody can see
    WindowSize ChosenSize() const;  // that the player has given it, in this run or before
    bool HasEvents() const;         // that nobody has read yet
    WindowNews ReadEvents();        // what hands do goes to the input
    void WriteFacts(HostFacts& facts) const;
    void Raise();  // before other programs' windows

    bool PanelsTakePointer();  // once a frame, when the input stands
    void StartFrame();
    void FinishFrame(Redraw least);
    bool HasPixels() const { return parts_ != nullptr; }
    bool Rests() const;      // it shows what there is; see Renderer
    Bitmap Picture() const;  // of the frame that isn't shown yet
    void Show();

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;  // none without pixels
    Vector2 size_;
    WindowNews news_;
    bool hasNewFrame_ = false;
};
