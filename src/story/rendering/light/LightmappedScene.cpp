/*
 * Gives a node its surfaces or changes, fades them together and lets their textures be replaced.
 */
#include "LightmappedScene.h"

#include "engine/node/node.h"

LightmappedScene& LightmappedScene::AddTo(Node& node, LightmappedSceneData data) {
    auto& scene = node.Add<LightmappedScene>();
    scene.SetEnabled(false);  // the data must be complete before handlers are notified
    scene.data = std::move(data);
    scene.SetEnabled(true);
    return scene;
}

// Each renderer tells its own lightmap through its AlphaChanged. The scene's event comes after all
// of them, so that a listener who draws the lightmaps sees every new alpha at once.
void LightmappedScene::SetAlpha(float alpha) {
    for (LightmappedRenderer& renderer : data.renderers) renderer.SetAlpha(alpha);
    AlphaChanged.Raise(*this);
}

std::vector<SharedTexture> LightmappedScene::GetTextures() const {
    std::vector<SharedTexture> textures;
    for (const LightmappedRenderer& renderer : data.renderers) textures.push_back(renderer.atlas);
    return textures;
}

bool LightmappedScene::ApplyModifiedTextures(
    const std::map<SharedTexture, SharedTexture>& modifiedTextures) {
    bool any = false;
    for (LightmappedRenderer& renderer : data.renderers) {
        const auto modified = modifiedTextures.find(renderer.atlas);
        // A renderer without an atlas is skipped, even if the map has an entry for null.
        if (!renderer.atlas || modified == modifiedTextures.end()) continue;
        renderer.atlas = modified->second;
        any = true;
    }
    return any;
}
