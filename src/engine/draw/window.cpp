#include "window.h"

#include "driver_memory.h"

#include <SDL.h>
#include <algorithm>
#include <cstdint>
#include <epoxy/gl.h>
#include <stdexcept>
#include <unistd.h>
#include <utility>

static std::runtime_error WindowProblem(const char* what) {
    return std::runtime_error(std::string(what) + ": " + SDL_GetError());
}

// Opens the display and never closes it, because drivers leak memory when they are unloaded.
static void KeepDisplayOpen() {
    static bool open = false;
    DriverMemory::Prepare();
    if (!open && (SDL_InitSubSystem(SDL_INIT_VIDEO) || SDL_GL_LoadLibrary(nullptr)))
        throw WindowProblem("The display can't be used");
    open = true;
}

Window::Window(const char* title, int width, int height, WindowPlace place) {
    if (place == WindowPlace::OffScreen) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    KeepDisplayOpen();
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_CORE);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    constexpr unsigned longest = 15;  // seconds
    alarm(longest);  // ends the program if SDL waits for a desktop that has just closed
    window_ = SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    alarm(0);
    if (window_) context_ = SDL_GL_CreateContext(window_);
    if (window_ && !context_) {  // single-board computers may only have 3.1, which is enough
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, 0);
        SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 1);
        context_ = SDL_GL_CreateContext(window_);
    }
    if (context_) return;
    const auto problem = WindowProblem("A window with OpenGL 3.1 can't be opened");
    if (window_) SDL_DestroyWindow(window_);
    throw problem;
}

Window::~Window() {
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(window_);
}

int Window::Width() const {
    int width = 0;
    SDL_GL_GetDrawableSize(window_, &width, nullptr);
    return width;
}

int Window::Height() const {
    int height = 0;
    SDL_GL_GetDrawableSize(window_, nullptr, &height);
    return height;
}

Bitmap Window::Read() const {
    Bitmap image(Width(), Height());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, 0);
    glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, image.pixels.data());
    for (int y = 0; y < image.height / 2; ++y)  // the lowest row comes first
        std::swap_ranges(&image.At(0, y), &image.At(0, y) + image.width,
                         &image.At(0, image.height - 1 - y));
    for (std::uint32_t& pixel : image.pixels) pixel |= 0xFF000000;
    return image;
}

// Waits for the previous frame. Without a display that sets the pace, drivers would queue up frame
// after frame and use memory for each.
void Window::Show() {
    SDL_GL_SwapWindow(window_);
    constexpr std::uint64_t longest = 1'000'000'000;
    if (const auto last =
            GLsync(std::exchange(lastFrame_, glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0)))) {
        glClientWaitSync(last, GL_SYNC_FLUSH_COMMANDS_BIT, longest);
        glDeleteSync(last);
    }
}
