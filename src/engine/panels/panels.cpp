#include "panels.h"

#include "engine/files/roots.h"
#include "engine/input/input.h"
#include "foundation/files/file_system.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <backends/imgui_impl_opengl3.h>
#include <cmath>
#include <imgui.h>
#include <limits>
#include <list>

namespace {
enum class Kind { Window, Overlay, Label };

struct Panel {
    std::string name;
    Panels::Draw draw;
    Kind kind;
    float height = 0;                     // when last drawn
    std::optional<bool> collapse = true;  // applied when it is next drawn
};

bool shown = false;
float lineWidth = 0;  // of the panel being drawn; longer lines wrap

std::list<std::weak_ptr<Panel>>& AllPanels() {
    static std::list<std::weak_ptr<Panel>> all;
    return all;
}

// The game's plum, sand and cream.
void UseGamesColours() {
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowRounding = style.FrameRounding = 8;
    style.Colors[ImGuiCol_WindowBg] = {0.26f, 0.16f, 0.31f, 1};
    style.Colors[ImGuiCol_TitleBg] = style.Colors[ImGuiCol_TitleBgCollapsed] =
        style.Colors[ImGuiCol_Header] = {0.4f, 0.25f, 0.45f, 1};
    style.Colors[ImGuiCol_TitleBgActive] = {0.9f, 0.35f, 0.31f, 1};
    style.Colors[ImGuiCol_FrameBg] = {0.55f, 0.42f, 0.6f, 1};
    style.Colors[ImGuiCol_CheckMark] = {1, 0.85f, 0.4f, 1};
    style.Colors[ImGuiCol_Button] = {0.29f, 0.65f, 0.33f, 1};
    style.Colors[ImGuiCol_Text] = {1, 0.98f, 0.94f, 1};
}
}  // namespace

// Shrinks a label that is wider than the window, so that all of it can be read.
static void DrawLabel(const Panels::Label& label) {
    const ImVec2 window = ImGui::GetIO().DisplaySize;
    ImFont* const font = ImGui::GetFont();
    const auto sizeAt = [&](float letters) {
        return font->CalcTextSizeA(letters, std::numeric_limits<float>::max(), 0,
                                   label.text.c_str());
    };
    const float letters =
        label.fontSize * std::min(1.0f, 0.96f * window.x / sizeAt(label.fontSize).x);
    const ImVec2 text = sizeAt(letters), size = {std::min(std::max(label.size.x, text.x), window.x),
                                                 std::max(label.size.y, text.y)};
    const float left = label.position.x * window.x + label.shift.x,
                x = std::max(std::min(left, window.x - size.x), 0.0f),
                y = label.position.y * window.y + label.shift.y;
    const auto& [r, g, b, a] = label.background;
    ImDrawList* const drawn = ImGui::GetForegroundDrawList();
    drawn->AddRectFilled({x, y}, {x + size.x, y + size.y}, ImGui::GetColorU32({r, g, b, a}));
    drawn->AddText(font, letters, {x + (size.x - text.x) / 2, y + (size.y - text.y) / 2},
                   IM_COL32(255, 0, 0, 255), label.text.c_str());
}

static std::shared_ptr<void> AddPanel(std::string name, Panels::Draw draw, Kind kind) {
    auto panel = std::make_shared<Panel>(std::move(name), std::move(draw), kind);
    AllPanels().push_back(panel);
    return panel;
}

std::shared_ptr<void> Panels::Add(std::string name, Draw draw) {
    return AddPanel(std::move(name), std::move(draw), Kind::Window);
}

std::shared_ptr<void> Panels::AddOverlay(std::string name, Draw draw) {
    return AddPanel(std::move(name), std::move(draw), Kind::Overlay);
}

std::shared_ptr<void> Panels::AddLabel(Label label) {
    return AddPanel({}, [label = std::move(label)] { DrawLabel(label); }, Kind::Label);
}

std::vector<std::string> Panels::Names() {
    std::vector<std::string> names;
    for (const auto& kept : AllPanels())
        if (const auto panel = kept.lock(); panel && panel->kind == Kind::Window)
            names.push_back(panel->name);
    return names;
}

bool Panels::Open(std::string_view name) {
    if (!std::ranges::count(Names(), name)) return false;
    shown = true;
    for (const auto& kept : AllPanels())
        if (const auto panel = kept.lock()) panel->collapse = panel->name != name;
    return true;
}

// ---------------------------------------------------------------- lines
void Panels::Text(std::string_view text) {
    ImGui::PushTextWrapPos(lineWidth);
    ImGui::TextUnformatted(text.data(), text.data() + text.size());
    ImGui::PopTextWrapPos();
}
bool Panels::Button(std::string_view label) { return ImGui::Button(std::string(label).c_str()); }
void Panels::DisabledButton(std::string_view label) {
    ImGui::BeginDisabled();
    Button(label);
    ImGui::EndDisabled();
}
void Panels::Switch(std::string_view label, bool& value) {
    ImGui::Checkbox(std::string(label).c_str(), &value);
}
void Panels::Slider(std::string_view label, float& value, float least, float most) {
    ImGui::SliderFloat(std::string(label).c_str(), &value, least, most);
}
void Panels::SameLine() { ImGui::SameLine(); }
bool Panels::CollapsingSection(std::string_view title) {
    return ImGui::CollapsingHeader(std::string(title).c_str());
}

void Panels::Bars(const std::vector<Bar>& bars) {
    const float high = ImGui::GetTextLineHeight(), wide = std::round(high / 6);
    const ImVec2 corner = ImGui::GetCursorScreenPos();
    for (std::size_t i = 0; i < bars.size(); ++i) {
        const auto& [r, g, b, a] = bars[i].colour;
        const float left = corner.x + wide * float(i), bottom = corner.y + high;
        ImGui::GetWindowDrawList()->AddRectFilled(
            {left, bottom - high * std::clamp(bars[i].height, 0.06f, 1.0f)}, {left + wide, bottom},
            ImGui::GetColorU32({r, g, b, a}));
    }
    ImGui::Dummy({wide * float(bars.size()), high});
}

// ---------------------------------------------------------------- frames
Panels::Panels() {
    ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;  // positions aren't saved
    const std::string font = fileRoots.content + "/fonts/Comfortaa-Bold.ttf";
    if (FileSystem::FileExists(font)) io.Fonts->AddFontFromFileTTF(font.c_str(), 18);
    UseGamesColours();
    ImGui_ImplOpenGL3_Init("#version 140");
}

Panels::~Panels() {
    ImGui_ImplOpenGL3_Shutdown();
    ImGui::DestroyContext();
}

static std::vector<std::shared_ptr<Panel>> VisiblePanels(bool windows) {
    std::erase_if(AllPanels(), [](const auto& panel) { return panel.expired(); });
    std::vector<std::shared_ptr<Panel>> seen;
    for (const auto& kept : AllPanels())
        if (const auto panel = kept.lock(); panel && (windows || panel->kind != Kind::Window))
            seen.push_back(panel);
    return seen;
}

// In a tall window the panels are above the game, in a wide one to its right.
Rect Panels::UpdateGameArea(Vector2 window) {
    window_ = window;
    areOpen_ = shown;
    float low = 0;
    for (const auto& overlay : VisiblePanels(false)) low += std::ceil(overlay->height);
    low = std::min(low, std::round(window.y * 0.25f));
    game_ = {0, low, window.x, window.y - low};
    if (areOpen_ && window.x > window.y) game_.width = std::round(window.x * 0.6f);
    if (areOpen_ && window.x <= window.y) game_.height = std::round(window.y * 0.64f) - low;
    return game_;
}

static void TellPointer(Vector2 place, bool isHeld, float wheel) {
    ImGuiIO& io = ImGui::GetIO();
#if IMGUI_VERSION_NUM < 18700  // as in Debian 12
    io.MousePos = {place.x, place.y};
    io.MouseDown[0] = isHeld;
    io.MouseWheel = wheel;
#else
    io.AddMousePosEvent(place.x, place.y);
    io.AddMouseButtonEvent(0, isHeld);
    io.AddMouseWheelEvent(0, wheel);
#endif
}

// The side that was pressed, game or panels, keeps the pointer until it is released. The library
// alone would notice a touch on its windows only one frame later.
bool Panels::Update() {
    if (input[Key::F1].wentDown) shown = !shown;
    const auto& button = input[PointerButton::Left];
    // Newer versions of the library keep all events until the next frame in which panels are drawn.
    if (AreVisible())
        TellPointer({input.pointer.x + game_.x, window_.y - input.pointer.y - game_.y}, button.held,
                    input.wheel.y);
    if (button.wentDown || !(button.held || button.wentUp))
        ownsPointer_ =
            areOpen_ && (input.pointer.x >= game_.width || input.pointer.y >= game_.height);
    return ownsPointer_;
}

// Places panels below each other, so that every title stays visible. A panel that is too tall for
// the remaining space scrolls.
static void PlacePanel(Panel& panel, const Rect& room, float top, int titlesBelow) {
    const float title = ImGui::GetFrameHeight();
    const float rest = room.height - top - float(titlesBelow) * title;
    lineWidth = room.width - title;
    ImGui::SetNextWindowPos({room.x, room.y + top});
    ImGui::SetNextWindowSizeConstraints({room.width, 0}, {room.width, std::max(rest, title * 3)});
    if (const auto folds = std::exchange(panel.collapse, {})) ImGui::SetNextWindowCollapsed(*folds);
}

static void DrawPanel(Panel& panel, int flags = 0) {
    if (ImGui::Begin(panel.name.c_str(), nullptr, flags | ImGuiWindowFlags_AlwaysAutoResize))
        panel.draw();
    panel.height = ImGui::GetWindowHeight();
    ImGui::End();
}

// Small, to leave room for the game.
static void DrawOverlay(Panel& panel, float bottom) {
    ImGui::PushStyleVar(ImGuiStyleVar_WindowPadding, ImVec2(8, 4));
    ImGui::PushStyleVar(ImGuiStyleVar_ItemSpacing, ImVec2(10, 2));
    const float usualScale =
        std::exchange(ImGui::GetIO().FontGlobalScale, ImGui::GetIO().FontGlobalScale * 0.85f);
    lineWidth = ImGui::GetIO().DisplaySize.x;
    ImGui::SetNextWindowPos({0, bottom}, ImGuiCond_Always, {0, 1});
    DrawPanel(panel, ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoInputs |
                         ImGuiWindowFlags_NoFocusOnAppearing);
    ImGui::GetIO().FontGlobalScale = usualScale;
    ImGui::PopStyleVar(2);
}

bool Panels::AreVisible() const { return !VisiblePanels(areOpen_).empty(); }

void Panels::DrawAll() {
    const auto seen = VisiblePanels(areOpen_);
    if (seen.empty()) return;
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = {window_.x, window_.y};
    constexpr float fontSize = 18;  // whole pixels keep letters sharp and windows aligned
    io.FontGlobalScale = std::round(fontSize * std::max(window_.y / 900, 0.75f)) / fontSize;
    io.DeltaTime = std::max(frameClock.unscaledStep, 0.001f);
    ImGui_ImplOpenGL3_NewFrame();
    ImGui::NewFrame();
    // From here on y is measured from the top, as the library does.
    const float bottom = window_.y - game_.y;
    const Rect room = game_.width < window_.x
                          ? Rect{game_.width, 0, window_.x - game_.width, bottom}
                          : Rect{0, 0, window_.x, bottom - game_.height};
    const auto fill = [](const Rect& area) {
        ImGui::GetBackgroundDrawList()->AddRectFilled({area.x, area.y},
                                                      {area.High().x, area.High().y},
                                                      ImGui::GetColorU32(ImGuiCol_WindowBg));
    };
    fill(room);
    fill({0, bottom, window_.x, game_.y});
    for (float low = window_.y; const auto& panel : seen)
        if (panel->kind == Kind::Overlay) {
            DrawOverlay(*panel, low);
            low -= panel->height;
        }
    float top = 0;
    auto titlesBelow = int(std::ranges::count(seen, Kind::Window, &Panel::kind));
    for (const auto& panel : seen)
        if (panel->kind == Kind::Window) {
            PlacePanel(*panel, room, top, --titlesBelow);
            DrawPanel(*panel);
            top += panel->height;
        }
    for (const auto& panel : seen)
        if (panel->kind == Kind::Label) panel->draw();
    ImGui::Render();
    ImGui_ImplOpenGL3_RenderDrawData(ImGui::GetDrawData());
}
