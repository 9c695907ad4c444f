// The program's window with its picture, or a picture alone where there is no display.
#pragma once
#include "engine/images/bitmap.h"

struct SDL_Window;

enum class WindowPlace { Display, OffScreen };

class Window {
public:
    // Throws with a sentence when there is no display or no OpenGL 3.1.
    Window(const char* title, int width, int height, WindowPlace place);
    ~Window();
    Window(const Window&) = delete;

    int Width() const;  // in pixels
    int Height() const;
    SDL_Window* Handle() const { return window_; }
    Bitmap Read() const;  // what has been drawn since the last frame was shown
    void Show();          // the finished frame

private:
    SDL_Window* window_ = nullptr;
    void* context_ = nullptr;
    void* lastFrame_ = nullptr;  // is drawn when this has been passed
};
