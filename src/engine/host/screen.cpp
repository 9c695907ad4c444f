#include "screen.h"

#include "desktop_end.h"
#include "desktop_scale.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/picture.h"
#include "engine/draw/quality.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen_area.h"
#include "engine/draw/window.h"
#include "engine/draw/window_idle.h"
#include "engine/files/roots.h"
#include "engine/input/text_entry.h"
#include "engine/panels/panels.h"
#include "engine/sound/mixer.h"
#include "engine/text/typesetter.h"
#include "foundation/files/file_system.h"
#include "foundation/log/log.h"
#include "foundation/text/errors.h"
#include "host.h"
#include "options.h"

#include <SDL.h>
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <optional>
#include <stdexcept>

namespace {
constexpr LogCategory screenLog{"Screen"};

// ---------------------------------------------------------------- the window
constexpr int titleBar = 40, border = 8;  // estimates: a window has neither until it's shown

// Some desktops expect windows to be larger on screens with small pixels. Many screens don't report
// the size of their pixels, so the scale that the player has set also counts.
float PixelsPerPoint() {
    if (SDL_GetCurrentVideoDriver() != std::string_view("x11")) return 1;
    float dots = 0;
    const bool isKnown = SDL_GetDisplayDPI(0, &dots, nullptr, nullptr) == 0;
    return std::max({1.0f, isKnown ? std::round(dots / 96) : 1, DesktopScale()});
}

// Fits the window and its frame into the part of the screen that the desktop's bars leave free,
// unless the options set a size or ask for a picture.
SDL_Rect PlaceWindow(const Options& options, WindowSize last) {
    constexpr int middle = SDL_WINDOWPOS_CENTERED;
    SDL_Rect place{middle, middle, options.width, options.height}, room;
    const bool isFitted = options.pictureFile.empty() && !options.hasSize;
    if (!isFitted || SDL_InitSubSystem(SDL_INIT_VIDEO) || SDL_GetDisplayUsableBounds(0, &room))
        return place;
    const SDL_Point frame{2 * border, titleBar + border};
    room.w -= frame.x;
    room.h -= frame.y;
    if (last.width > 0 && last.height > 0) {
        place.w = std::min(last.width, room.w);
        place.h = std::min(last.height, room.h);
    } else {
        place.h = int(
            std::min({float(place.h) * PixelsPerPoint(), float(room.h), float(room.w * 16 / 9)}));
        place.w = place.h * 9 / 16;
    }
    place.x = room.x + (room.w - place.w) / 2;  // of the window's frame, not its content
    place.y = room.y + (room.h - place.h) / 2;
    return place;
}

// ---------------------------------------------------------------- its events
std::optional<Key> KeyOf(SDL_Keycode code) {
    if (code >= SDLK_a && code <= SDLK_z) return Key(int(Key::A) + code - SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9) return Key(int(Key::Digit0) + code - SDLK_0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return Key(int(Key::F1) + code - SDLK_F1);
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK: return Key::Escape;
        case SDLK_RETURN:
        case SDLK_KP_ENTER: return Key::Return;
        case SDLK_SPACE: return Key::Space;
        case SDLK_TAB: return Key::Tab;
        case SDLK_BACKSPACE: return Key::Backspace;
        case SDLK_DELETE: return Key::Delete;
        case SDLK_LEFT: return Key::Left;
        case SDLK_RIGHT: return Key::Right;
        case SDLK_UP: return Key::Up;
        case SDLK_DOWN: return Key::Down;
        case SDLK_HOME: return Key::Home;
        case SDLK_END: return Key::End;
        case SDLK_PAGEUP: return Key::PageUp;
        case SDLK_PAGEDOWN: return Key::PageDown;
        case SDLK_LSHIFT:
        case SDLK_RSHIFT: return Key::Shift;
        case SDLK_LCTRL:
        case SDLK_RCTRL: return Key::Control;
        case SDLK_LALT:
        case SDLK_RALT: return Key::Alt;
        default: return std::nullopt;
    }
}

void UseClipboard(SDL_Keycode key) {
    if (key == SDLK_a) input.SelectAll();
    if (key == SDLK_v)
        if (char* const text = SDL_GetClipboardText()) {
            input.Type(text);
            SDL_free(text);
        }
    const std::string selected = key == SDLK_c || key == SDLK_x ? input.SelectedText() : "";
    if (selected.empty()) return;
    SDL_SetClipboardText(selected.c_str());
    if (key == SDLK_x) input.RepeatKey(Key::Delete);
}

// If the keyboard's letters aren't Latin, shortcuts go by the position of the key.
SDL_Keycode ToLatinKey(const SDL_Keysym& key) {
    constexpr SDL_Keycode lastLatin = 0x24f;  // with all accents
    const bool isLetter = key.scancode >= SDL_SCANCODE_A && key.scancode <= SDL_SCANCODE_Z;
    return isLetter && key.sym > lastLatin ? SDL_Keycode(SDLK_a) + (key.scancode - SDL_SCANCODE_A)
                                           : key.sym;
}

void HandleKeyEvent(const SDL_KeyboardEvent& event) {
    const bool down = event.type == SDL_KEYDOWN;
    if (down && (event.keysym.mod & KMOD_CTRL)) UseClipboard(ToLatinKey(event.keysym));
    const auto key = KeyOf(event.keysym.sym);
    if (!key) return;
    if (event.repeat)
        input.RepeatKey(*key);
    else
        input.PressKey(*key, down);
}

void HandleButtonEvent(const SDL_MouseButtonEvent& event) {
    const bool down = event.type == SDL_MOUSEBUTTONDOWN;
    if (event.button == SDL_BUTTON_LEFT) input.PressButton(PointerButton::Left, down);
    if (event.button == SDL_BUTTON_RIGHT) input.PressButton(PointerButton::Right, down);
    if (event.button == SDL_BUTTON_MIDDLE) input.PressButton(PointerButton::Middle, down);
}

// Keeps the screen on while the game is visible, unless the player has forbidden this in SDL's
// settings.
void KeepAwake(bool isSeen) {
    const bool maySleep =
        !isSeen || SDL_GetHintBoolean(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, SDL_FALSE);
    (maySleep ? SDL_EnableScreenSaver : SDL_DisableScreenSaver)();
}

// Under Wayland, a title bar that changes with the focus only appears with the next picture.
void HandleWindowEvent(const SDL_WindowEvent& event, WindowChanges& news) {
    switch (event.event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED: news.focused = news.uncovered = true; break;
        case SDL_WINDOWEVENT_FOCUS_LOST:
            news.focused = false;
            news.uncovered = true;
            input.LoseFocus();
            break;
        case SDL_WINDOWEVENT_MINIMIZED:
        case SDL_WINDOWEVENT_HIDDEN:
            news.hidden = true;
            KeepAwake(false);
            break;
        case SDL_WINDOWEVENT_RESTORED:
        case SDL_WINDOWEVENT_SHOWN:
            news.hidden = false;
            KeepAwake(true);
            break;
        case SDL_WINDOWEVENT_SIZE_CHANGED:  // not all desktops report that it's uncovered as well
        case SDL_WINDOWEVENT_EXPOSED: news.uncovered = true; break;
    }
}
}  // namespace

struct Screen::Parts {
    Parts(const char* title, const Options& options, WindowSize last, const SDL_Rect& place)
        : visible(options.pictureFile.empty()),
          keepsSize(options.IsForPlayer() && !options.hasSize),
          chosen(last),
          chosenBefore(last),
          window(title, place.w, place.h, visible ? WindowPlace::Display : WindowPlace::OffScreen) {
        // If SDL can't use the display, it falls back to a driver that shows nothing.
        if (visible && SDL_GetCurrentVideoDriver() == std::string_view("offscreen") &&
            !std::getenv("SDL_VIDEODRIVER"))
            throw std::runtime_error("The display can't be used; --headless runs without one");
        // Doesn't wait for the display if frames have a fixed length, nor on Wayland: once that
        // desktop has ended, it would wait forever.
        const bool isWayland = SDL_GetCurrentVideoDriver() == std::string_view("wayland");
        SDL_GL_SetSwapInterval(options.step || isWayland ? 0 : 1);
        if (!visible) return;
        SDL_SetWindowPosition(window.Handle(), place.x, place.y);
        if (keepsSize && chosen.isMaximized) SDL_MaximizeWindow(window.Handle());
        ShowIcon();
    }

    // Converts SDL's coordinates. They start at the top, and on some displays are in points larger
    // than pixels.
    Vector2 Pixels(float x, float y) const {
        int width = 1, height = 1;
        SDL_GetWindowSize(window.Handle(), &width, &height);
        const float perPoint = float(window.Width()) / float(width);
        return Vector2(x * perPoint, float(window.Height()) - y * perPoint) - screenOrigin;
    }

    SDL_Rect Points(const Rect& pixels) const {  // the reverse of Pixels
        int width = 1, height = 1;
        SDL_GetWindowSize(window.Handle(), &width, &height);
        const float perPixel = float(width) / float(window.Width());
        const Vector2 from = (pixels.TopLeft() + screenOrigin) * perPixel;
        const Vector2 size = pixels.Size() * perPixel;
        return {int(from.x), height - int(from.y), std::max(int(size.x), 1), int(size.y)};
    }

    void ShowIcon() const;
    void UpdateTextInput();
    void Type(const char* text);
    void Compose(const char* text, int start, int length);
    void HandleEvent(const SDL_Event& event, WindowChanges& news);
    void RememberSize(const SDL_WindowEvent& event);

    const bool visible, keepsSize;
    WindowSize chosen, chosenBefore;
    Uint32 lastResize = 0;
    bool isRestored = false;  // no longer maximized, if its size changes as well
    SDL_Rect caretPlace{};
    bool typesShortcut = false;  // the letter of a non-Latin shortcut also arrives as text
    std::string composed, left;  // the input method's text: now, and when it was stopped
    Window window;
    Renderer renderer;
    Panels panels;
};

void Screen::Parts::ShowIcon() const {
    const auto bytes = FileSystem::ReadAllBytes(fileRoots.content + "/icon.png");
    auto icon = bytes ? ReadImage(*bytes) : std::unexpected(bytes.error());
    if (!icon) return Log::Warning(screenLog, "The window has no icon: {0}", icon.error());
    SDL_Surface* const surface =
        SDL_CreateRGBSurfaceWithFormatFrom(icon->pixels.data(), icon->width, icon->height, 32,
                                           4 * icon->width, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(window.Handle(), surface);
    SDL_FreeSurface(surface);
}

// Ignores the size of a maximized window, because the player hasn't chosen it. Some desktops report
// it just before they report that the window is maximized. A maximized window that was minimized is
// also reported as restored, but keeps its size.
void Screen::Parts::RememberSize(const SDL_WindowEvent& event) {
    constexpr Uint32 moment = 500;  // ms
    const bool isSoon = event.timestamp - lastResize < moment;
    switch (event.event) {
        case SDL_WINDOWEVENT_RESIZED:
            if (!isSoon) chosenBefore = chosen;
            lastResize = event.timestamp;
            if (!chosen.isMaximized || isRestored) chosen = {event.data1, event.data2};
            break;
        case SDL_WINDOWEVENT_MAXIMIZED:
            if (isSoon) chosen = chosenBefore;
            chosen.isMaximized = true;
            isRestored = false;
            break;
        case SDL_WINDOWEVENT_RESTORED:
            if (isSoon) chosen.isMaximized = false;
            isRestored = true;
            break;
    }
}

// Text input is only on while there is a text entry, because input methods would keep keys from the
// game. Between two entries it's off for a frame, so that the input method forgets what it has
// composed.
void Screen::Parts::UpdateTextInput() {
    TextEntry* const entry = input.Entry();
    const bool wasOn = SDL_IsTextInputActive();
    const bool isOn = entry && (entry->isInputMethodReady || !wasOn);
    if (isOn != wasOn) isOn ? SDL_StartTextInput() : SDL_StopTextInput();
    if (!isOn && wasOn) left = std::exchange(composed, {});
    if (!isOn) return;
    entry->isInputMethodReady = true;
    const SDL_Rect place = Points(entry->caretPlace);
    if (SDL_RectEquals(&place, &caretPlace)) return;
    caretPlace = place;
    SDL_SetTextInputRect(&caretPlace);
}

// Some input methods, when turned on again, send the text that they had when they were stopped.
// It's ignored, because the field that it was typed in already has it. Long texts arrive in pieces.
void Screen::Parts::Type(const char* text) {
    constexpr std::size_t shortestPiece = SDL_TEXTINPUTEVENT_TEXT_SIZE - 4;  // letters aren't split
    const std::string_view typed = text;
    const bool isLeft = left == typed || (left.starts_with(typed) && typed.size() >= shortestPiece);
    if (!isLeft && !typesShortcut) input.Type(text);
    left.erase(0, isLeft ? typed.size() : left.npos);
}

// The range is the part that the input method has marked, or its caret.
void Screen::Parts::Compose(const char* text, int start, int length) {
    composed = text;
    if (!composed.empty()) left.clear();
    input.Compose(composed, start + std::max(length, 0));
}

void Screen::Parts::HandleEvent(const SDL_Event& event, WindowChanges& news) {
    const auto touch = [&](TouchPhase phase) {
        const Vector2 place{event.tfinger.x * float(window.Width()),
                            (1 - event.tfinger.y) * float(window.Height())};
        input.MoveFinger(int(event.tfinger.fingerId), phase, place - screenOrigin);
    };
    switch (event.type) {
        case SDL_QUIT: news.closed = true; break;
        case SDL_WINDOWEVENT:
            HandleWindowEvent(event.window, news);
            if (keepsSize) RememberSize(event.window);
            break;
        case SDL_MOUSEMOTION:
            input.MovePointer(Pixels(float(event.motion.x), float(event.motion.y)));
            break;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP: HandleButtonEvent(event.button); break;
        case SDL_MOUSEWHEEL: input.TurnWheel({event.wheel.preciseX, event.wheel.preciseY}); break;
        case SDL_FINGERDOWN: touch(TouchPhase::Began); break;
        case SDL_FINGERMOTION: touch(TouchPhase::Moved); break;
        case SDL_FINGERUP: touch(TouchPhase::Ended); break;
        case SDL_KEYDOWN: left.clear(); [[fallthrough]];  // text after a key press isn't left over
        case SDL_KEYUP:
            typesShortcut = event.type == SDL_KEYDOWN && (event.key.keysym.mod & KMOD_CTRL) &&
                            ToLatinKey(event.key.keysym) != event.key.keysym.sym;
            HandleKeyEvent(event.key);
            break;
        case SDL_TEXTINPUT: Type(event.text.text); break;
        case SDL_TEXTEDITING: Compose(event.edit.text, event.edit.start, event.edit.length); break;
        case SDL_TEXTEDITING_EXT:
            Compose(event.editExt.text, event.editExt.start, event.editExt.length);
            SDL_free(event.editExt.text);
            break;
    }
}

static void SetScreenSize(Vector2 size) {
    screenSize = size;
    drawQuality.smallWindow = std::min(size.x / 1080, size.y / 1920) <= 0.5f;
}

bool Screen::HasDisplay() {
    for (const char* name : {"DISPLAY", "WAYLAND_DISPLAY", "SDL_VIDEODRIVER"})
        if (const char* value = std::getenv(name); value && *value) return true;
    return false;
}

Screen::Screen(const Program& program, const Options& options, WindowSize last)
    : size_(float(options.width), float(options.height)) {
    screenOrigin = {};
    SetScreenSize(size_);
    const bool pixels = !options.pictureFile.empty() ||
                        (!options.headless && !options.listCommands && HasDisplay());
    if (!pixels) {
        const bool isMeantToEnd = options.frames || !options.commands.empty();
        if (!options.headless && !options.listCommands && !isMeantToEnd)
            std::fputs("There is no display, so the game runs invisibly. Press Ctrl+C to end it\n",
                       stderr);
        return;
    }
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");  // the host has its own
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");  // the input turns a finger into a pointer
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // otherwise SDL cuts off long texts
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");   // a click that gives focus also counts
    SDL_SetHint(SDL_HINT_APP_NAME, program.folder);
    setenv("SDL_VIDEO_X11_WMCLASS", program.folder, 0);
    Mixer::SetUp(program.title);
    parts_ = std::make_unique<Parts>(program.title, options, last, PlaceWindow(options, last));
}

Screen::~Screen() = default;

void Screen::Open(Typesetter& typesetter) {
    ValueOrThrow(OpenPictures(fileRoots.content + "/pictures"));
    if (parts_) typesetter.DrawInto(parts_->renderer.Letters());
}

bool Screen::HasWindow() const { return parts_ && parts_->visible; }
WindowSize Screen::ChosenSize() const { return parts_ ? parts_->chosen : WindowSize{}; }

bool Screen::HasEvents() const {
    if (!parts_) return false;
    if (DesktopHasEnded(parts_->window.Handle())) return true;
    SDL_PumpEvents();
    return SDL_HasEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
}

WindowChanges Screen::ReadEvents() {
    if (!parts_) return news_;
    news_.closed = false;
    news_.desktopEnded = DesktopHasEnded(parts_->window.Handle());
    if (news_.desktopEnded) return news_;
    parts_->UpdateTextInput();
    for (SDL_Event event; SDL_PollEvent(&event);) parts_->HandleEvent(event, news_);
    const Rect left = parts_->panels.UpdateGameArea(
        {float(parts_->window.Width()), float(parts_->window.Height())});
    screenOrigin = left.Low();
    size_ = left.Size();
    SetScreenSize(size_);
    return news_;
}

void Screen::UpdateFacts(HostFacts& facts) const {
    facts.width = size_.x;
    facts.height = size_.y;
    if (!HasWindow()) return;
    const int display = SDL_GetWindowDisplayIndex(parts_->window.Handle());
    SDL_DisplayMode mode;
    if (SDL_GetCurrentDisplayMode(display, &mode) == 0 && mode.refresh_rate > 0)
        facts.refreshRate = mode.refresh_rate;
    float dots = 0;
    if (SDL_GetDisplayDPI(display, &dots, nullptr, nullptr) == 0 && dots > 0)
        facts.dotsPerInch = dots;
}

void Screen::Raise() {
    if (!HasWindow()) return;
    SDL_ShowWindow(parts_->window.Handle());  // SDL_RestoreWindow would also undo maximizing
    SDL_RaiseWindow(parts_->window.Handle());
}

void Screen::StartFrame() {
    if (parts_) parts_->renderer.StartFrame();
}

Bitmap Screen::Picture() const { return parts_->window.Read(); }

bool Screen::IsIdle() const { return parts_ && !parts_->panels.AreVisible() && IsWindowIdle(); }

// Everything moves smoothly while the player holds a button, a key or a finger down.
void Screen::FinishFrame(Redraw least) {
    if (!parts_) return;
    if (input.IsAnythingHeld()) least = std::max(least, Redraw::ChangesSmoothly);
    if (news_.uncovered || parts_->panels.AreVisible()) least = Redraw::All;
    news_.uncovered = false;
    hasNewFrame_ = parts_->renderer.FinishFrame(least);
    if (hasNewFrame_) parts_->panels.DrawAll();
}

bool Screen::UpdatePanels() { return parts_ && parts_->panels.Update(); }

void Screen::Show() {
    if (hasNewFrame_) parts_->window.Show();
}
