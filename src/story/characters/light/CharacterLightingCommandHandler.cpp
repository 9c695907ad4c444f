/*
 * Adds console commands that write directly to static settings and global shader values. The
 * drawing code reads these when it next draws, so a command doesn't have to notify anything. The
 * handler has no state of its own: its commands refer to static fields and to the Commands object.
 */
#include "CharacterLightingCommandHandler.h"

#include "CharacterPlacementShadowDistanceCalculator.h"
#include "CharacterShadowsRenderFeature.h"
#include "engine/draw/material.h"
#include "engine/models/highlight.h"
#include "foundation/console/commands.h"
#include "foundation/log/log.h"

namespace {
constexpr LogCategory shadowLog{"Shadows"};
using Pass = CharacterShadowsRenderPass;

// Debug views of the shader "Paint", in place of its colours. Each except None has a command. The
// shader compares paintDebugView with these numbers: see engine/models/paint.cpp.
enum PaintView { None, Lut, Normals, Texels, Shadow };

// The depth bias is x and the normal bias is y. As they share one shader value, a command that
// sets one has to write the other back.
ShaderValue ShadowBias() { return globalShaderValues.Get("shadowBias"); }

// Prints the settings now, and the sizes of the shadow pictures the next time people are drawn.
void PrintInfo() {
    for (const auto& [name, value] : {std::pair("VellumShadowDistance", CharacterShadows::distance),
                                      {"VellumDepthBias", ShadowBias().x},
                                      {"VellumNormalBias", ShadowBias().y}}) {
        Log::Info(shadowLog, "{0}:{1}", name, value);
        PrintLine(Format("{0}:{1}", name, value));
    }
    // The pass clears this flag when it prints, so one request gives one report.
    Pass::DebugLogInfoRequested = true;
}

void HighlightAll(bool enable) {
    // CharacterHighlightController writes the same colour in each step while its fiber runs, so
    // the red then gives way to the pulse.
    globalShaderValues.Set(Highlight::colour, Colour{1, 0, 0, 1});
    globalShaderValues.Set(Highlight::isOn, float(enable));
}
}  // namespace

CharacterLightingCommandHandler::CharacterLightingCommandHandler(Commands& commands) {
    commands.Add("Shadows.PrintInfo", "Print info", [] { PrintInfo(); });
    commands.Add("Shadows.EnableCharacterPass", "Shows soft shade on people", {{"enable"}},
                 [](bool enable) { CharacterShadows::isOn = enable; });
    commands.Add("CharacterHighlight.Global", "Highlights everybody in red", {{"enable"}},
                 [](bool enable) { HighlightAll(enable); });
    // The number holds until a light next updates the distance with somebody in front of the
    // camera.
    commands.Add("Shadows.VellumDistance",
                 "Sets the distance from the light to the farthest person. Only Shadows.PrintInfo "
                 "uses it: shade doesn't end there",
                 {{"distance"}}, [](float distance) { CharacterShadows::distance = distance; });
    commands.Add("Shadows.VellumDepthBias", "Moves the border of shade", {{"bias"}},
                 [](float bias) { globalShaderValues.Set("shadowBias", {bias, ShadowBias().y}); });
    commands.Add("Shadows.VellumNormalBias", "Makes shade on people brighter or darker", {{"bias"}},
                 [](float bias) { globalShaderValues.Set("shadowBias", {ShadowBias().x, bias}); });
    // The views share one number, so turning one on replaces another. Turning a view off resets
    // the number only if that view is showing: while Normals is on, turning Lut off changes
    // nothing.
    const auto addView = [&](const char* name, const char* description, PaintView view) {
        commands.Add(name, description, {{"enable"}}, [view](bool enable) {
            if (enable)
                globalShaderValues.Set("paintDebugView", float(view));
            else if (globalShaderValues.Get("paintDebugView") == float(view))
                globalShaderValues.Set("paintDebugView", float(None));
        });
    };
    addView("LUT.Debug", "Shows edges in white, as the shine of cloth uses them", Lut);
    addView("LUT.DebugNormals", "Shows the directions of surfaces as colours", Normals);
    addView("LUT.DebugUV", "Shows the texture coordinates of cloth as colours", Texels);
    addView("Shadows.Debug", "Shows only the soft shade", Shadow);
    // Adds a command for a whole number that overrides a setting of the pass. With a limit of 100,
    // 101 fails and keeps the old number, 100 is stored, and -7 becomes -1, which brings the
    // normal setting back. The command keeps a reference to the number, so this must be a static
    // field.
    const auto addNumber = [&](const char* name, const char* description, int& number, int most) {
        commands.Add(name, description, {{"number"}}, [&commands, &number, most](int wanted) {
            if (wanted > most) return commands.Fail(Format("The number must be at most {0}", most));
            number = wanted < 0 ? -1 : wanted;
        });
    };
    constexpr int mostRounds = 100, largest = 4096;
    // Here 0 is a real override: it leaves just the first blur.
    addNumber("Shadows.BlurPasses", "Sets how many more times shade is blurred after the first",
              Pass::DebugOverrideBlurPasses, mostRounds);
    // 0 also overrides here, but Configure raises it to a side of 1.
    addNumber("Shadows.ScreenSpaceShadowMaskSize", "Sets the size of shade before the blur",
              Pass::DebugOverrideScreenSpaceShadowMaskSize, largest);
    // For this and the next command, 0 works like -1, because Configure takes these overrides from
    // 1 upwards.
    addNumber("Shadows.Size", "Sets the size of blurred shade", Pass::DebugOverrideSize, largest);
    addNumber("Shadows.DownScale", "Scales shade down for the blur",
              Pass::DebugOverrideBlurDownScale, largest);
    // An offset of 0 doesn't override either, since Configure asks for more than 0.
    commands.Add("Shadows.BlurOffset", "Sets how far the blur reaches", {{"offset"}},
                 [](float offset) { Pass::DebugOverrideBlurOffset = offset < 0 ? -1 : offset; });
    // Takes effect when a light next updates its distance.
    commands.Add("Shadows.CharacterRadius",
                 "Sets the radius of a person, which is added to the distance from the light",
                 {{"radius"}}, [](float radius) {
                     CharacterPlacementShadowDistanceCalculator::CHARACTER_RADIUS = radius;
                 });
}
