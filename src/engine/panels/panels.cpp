#include "panels.h"

#include "engine/draw/camera.h"
#include "engine/files/roots.h"
#include "engine/input/input.h"
#include "foundation/files/file_system.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <backends/imgui_impl_opengl3.h>
#include <imgui.h>
#include <list>

namespace {
struct Panel {
    std::string name;
    Panels::Draw draw;
};

std::list<std::weak_ptr<Panel>>& AllPanels() {
    static std::list<std::weak_ptr<Panel>> all;
    return all;
}

// The game's plum, sand and cream.
void UseGamesColours() {
    ImGuiStyle& style = ImGui::GetStyle();
    style.WindowRounding = style.FrameRounding = 8;
    style.Colors[ImGuiCol_WindowBg] = {0.26f, 0.16f, 0.31f, 0.94f};
    style.Colors[ImGuiCol_TitleBgActive] = {0.9f, 0.35f, 0.31f, 1};
    style.Colors[ImGuiCol_Button] = {0.29f, 0.65f, 0.33f, 1};
    style.Colors[ImGuiCol_Text] = {1, 0.98f, 0.94f, 1};
}
}  // namespace

std::shared_ptr<void> Panels::Add(std::string name, Draw draw) {
    auto panel = std::make_shared<Panel>(std::move(name), std::move(draw));
    AllPanels().push_back(panel);
    return panel;
}

// ---------------------------------------------------------------- lines
void Panels::Text(std::string_view text) {
    ImGui::TextUnformatted(text.data(), text.data() + text.size());
}
bool Panels::Button(std::string_view label) { return ImGui::Button(std::string(label).c_str()); }
void Panels::Switch(std::string_view label, bool& value) {
    ImGui::Checkbox(std::string(label).c_str(), &value);
}
void Panels::Slider(std::string_view label, float& value, float least, float most) {
    ImGui::SliderFloat(std::string(label).c_str(), &value, least, most);
}
void Panels::SameLine() { ImGui::SameLine(); }

// ---------------------------------------------------------------- frames
Panels::Panels() {
    ImGui::CreateContext();
    ImGuiIO& io = ImGui::GetIO();
    io.IniFilename = nullptr;  // they forget where they stood
    const std::string font = fileRoots.content + "/fonts/Comfortaa-Bold.ttf";
    if (FileSystem::FileExists(font)) io.Fonts->AddFontFromFileTTF(font.c_str(), 18);
    UseGamesColours();
    ImGui_ImplOpenGL3_Init("#version 330");
}

Panels::~Panels() {
    ImGui_ImplOpenGL3_Shutdown();
    ImGui::DestroyContext();
}

bool Panels::Update() {
    if (input[Key::F1].wentDown) shown_ = !shown_;
    if (!shown_) return false;
    ImGuiIO& io = ImGui::GetIO();
    io.DisplaySize = {screenSize.x, screenSize.y};
    io.FontGlobalScale = std::max(screenSize.y / 900, 1.0f);
    io.DeltaTime = std::max(frameClock.unscaledStep, 0.001f);
    io.MousePos = {input.pointer.x, screenSize.y - input.pointer.y};
    io.MouseDown[0] = input[PointerButton::Left].held;
    io.MouseWheel = input.wheel.y;
    return io.WantCaptureMouse;
}

void Panels::DrawAll() {
    std::erase_if(AllPanels(), [](const auto& panel) { return panel.expired(); });
    if (!shown_) return;
    ImGui_ImplOpenGL3_NewFrame();
    ImGui::NewFrame();
    for (const auto& kept : std::list(AllPanels()))
        if (const auto panel = kept.lock()) {
            ImGui::Begin(panel->name.c_str(), nullptr, ImGuiWindowFlags_AlwaysAutoResize);
            panel->draw();
            ImGui::End();
        }
    ImGui::Render();
    ImGui_ImplOpenGL3_RenderDrawData(ImGui::GetDrawData());
}
