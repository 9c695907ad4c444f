#include "WidgetCommands.h"

#include "CharacterWidgetController.h"
#include "CutsceneWidgetController.h"
#include "engine/canvas/image.h"
#include "engine/draw/texture.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

WidgetReport ReportOf(const char* kind, const TextureImage& image, int layer, Vector3 place) {
    const Texture* const picture = image.texture.get();
    return {kind,
            image.Owner().Path(),
            layer,
            place,
            picture ? Vector2(float(picture->Width()), float(picture->Height())) : Vector2(),
            image.Enabled()};
}

static void PrintWidgets(const std::vector<WidgetReport>& all) {
    for (const WidgetReport& one : all)
        PrintLine(Format("{0} {1} {2} {3},{4},{5} {6}x{7} {8}", one.kind, one.node, one.layer,
                         one.position.x, one.position.y, one.position.z, one.pictureSize.x,
                         one.pictureSize.y, one.isShown ? "shown" : "hidden"));
}

WidgetCommands::WidgetCommands(Commands& commands, const CutsceneWidgetHandler& scenes,
                               const CharacterWidgetHandler& people) {
    commands.Add("Widgets.Print",
                 "Prints the scenes and people in views: node, layer, place, size of the picture, "
                 "and whether it's shown",
                 [&scenes, &people] {
                     PrintWidgets(scenes.Report());
                     PrintWidgets(people.Report());
                 });
}
