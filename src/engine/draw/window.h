// The program's window, or an off-screen picture on machines without a display.
#pragma once
#include "engine/images/bitmap.h"

struct SDL_Window;

enum class WindowPlace { Display, OffScreen };

class Window {
public:
    // Throws if there is no display or no OpenGL 3.1. The error is a sentence.
    Window(const char* title, int width, int height, WindowPlace place);
    ~Window();
    Window(const Window&) = delete;

    int Width() const;  // in pixels
    int Height() const;
    SDL_Window* Handle() const { return window_; }
    Bitmap Read() const;  // everything drawn since the last frame was shown
    void Show();          // the finished frame

private:
    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    void* lastFrame_ = nullptr;  // a fence: reached once the last frame is drawn
};
