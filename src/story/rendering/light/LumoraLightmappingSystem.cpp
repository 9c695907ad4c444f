/*
 * Adds the fading of shade to the animations, and lists all lightmaps as text.
 */
#include "LumoraLightmappingSystem.h"

#include "LightmapFader.h"
#include "engine/draw/texture.h"
#include "foundation/text/format.h"

LumoraLightmappingSystem::LumoraLightmappingSystem(ISceneObjectAnimationLogicRegistry& logics) {
    logics.RegisterLogic(std::make_unique<LightmapFaderLogic>());
}

// One line for each surface with a lightmap, for example "shade Floor 512x512 3 7" for three
// changes and seven drawings. Surfaces that share a lightmap repeat its numbers.
std::vector<std::string> ShadeLook::Describe() const {
    std::vector<std::string> lines;
    for (const auto& [place, controller] : lightmaps_.SceneControllers())
        for (const auto& [node, lightmap] : controller.Lightmaps())
            lines.push_back(Format("shade {0} {1}x{2} {3} {4}", node->Path(),
                                   lightmap->BaseTexture()->Width(),
                                   lightmap->BaseTexture()->Height(), lightmap->CountChanges(),
                                   lightmap->TimesDrawn()));
    return lines;
}
