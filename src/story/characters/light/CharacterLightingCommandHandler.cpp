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

// Debug views of the shader "Paint", in place of its colours. Each has a command.
enum PaintView { None, Lut, Normals, Texels, Shadow };

ShaderValue Bias() { return globalShaderValues.Get("shadowBias"); }

// The next time people are drawn, the sizes are logged, too.
void PrintInfo() {
    for (const auto& [name, value] : {std::pair("VellumShadowDistance", CharacterShadows::distance),
                                      {"VellumDepthBias", Bias().x},
                                      {"VellumNormalBias", Bias().y}}) {
        Log::Info(shadowLog, "{0}:{1}", name, value);
        PrintLine(Format("{0}:{1}", name, value));
    }
    Pass::DebugLogInfoRequested = true;
}

void HighlightAll(bool enable) {
    globalShaderValues.Set(Highlight::colour, Colour{1, 0, 0, 1});
    globalShaderValues.Set(Highlight::isOn, float(enable));
}
}  // namespace

CharacterLightingCommandHandler::CharacterLightingCommandHandler(Commands& commands) {
    commands.Add("Shadows.PrintInfo", "Print info", [] { PrintInfo(); });
    commands.Add("Shadows.EnableCharacterPass", "Whether people have soft shade", {{"enable"}},
                 [](bool enable) { CharacterShadows::isOn = enable; });
    commands.Add("CharacterHighlight.Global", "Covers everybody with red", {{"enable"}},
                 [](bool enable) { HighlightAll(enable); });
    commands.Add("Shadows.VellumDistance",
                 "The distance from the light to the farthest person, for Shadows.PrintInfo alone: "
                 "no shade ends there",
                 {{"distance"}}, [](float distance) { CharacterShadows::distance = distance; });
    commands.Add("Shadows.VellumDepthBias", "Moves the border of shade", {{"bias"}},
                 [](float bias) { globalShaderValues.Set("shadowBias", {bias, Bias().y}); });
    commands.Add("Shadows.VellumNormalBias", "Turns what is in shade towards the light", {{"bias"}},
                 [](float bias) { globalShaderValues.Set("shadowBias", {Bias().x, bias}); });
    const auto addView = [&](const char* name, const char* description, PaintView view) {
        commands.Add(name, description, {{"enable"}}, [view](bool enable) {
            if (enable)
                globalShaderValues.Set("paintDebugView", float(view));
            else if (globalShaderValues.Get("paintDebugView") == float(view))
                globalShaderValues.Set("paintDebugView", float(None));
        });
    };
    addView("LUT.Debug", "Shows where paint shines", Lut);
    addView("LUT.DebugNormals", "Shows which way surfaces look", Normals);
    addView("LUT.DebugUV", "Shows how cloth lies", Texels);
    addView("Shadows.Debug", "Shows the soft shade alone", Shadow);
    const auto addNumber = [&](const char* name, const char* description, int& number, int most) {
        commands.Add(name, description, {{"number"}}, [&commands, &number, most](int wanted) {
            if (wanted > most) return commands.Fail(Format("The most is {0}", most));
            number = wanted < 0 ? -1 : wanted;
        });
    };
    constexpr int mostRounds = 100, largest = 4096;
    addNumber("Shadows.BlurPasses", "Rounds of softening", Pass::DebugOverrideBlurPasses,
              mostRounds);
    addNumber("Shadows.ScreenSpaceShadowMaskSize", "Side of the sharp picture",
              Pass::DebugOverrideScreenSpaceShadowMaskSize, largest);
    addNumber("Shadows.Size", "Side of the soft picture", Pass::DebugOverrideSize, largest);
    addNumber("Shadows.DownScale", "How much smaller it is softened",
              Pass::DebugOverrideBlurDownScale, largest);
    commands.Add("Shadows.BlurOffset", "How far softening looks", {{"offset"}},
                 [](float offset) { Pass::DebugOverrideBlurOffset = offset < 0 ? -1 : offset; });
    commands.Add("Shadows.CharacterRadius", "How much room a person takes in that distance",
                 {{"radius"}}, [](float radius) {
                     CharacterPlacementShadowDistanceCalculator::CHARACTER_RADIUS = radius;
                 });
}
