/*
 * Connects the surfaces of a place with the things that shade them. LightmappedSceneHandler keeps
 * one controller for each place, and passes on the scenes that are shown or hidden there. The
 * scene called staticName brings the surfaces, from which the lightmaps are made, and the others
 * bring changes that refer to a surface by its index. Later changes of alpha lead to
 * UpdateDynamicLightmaps, which draws what is dirty and then gives the textures to the sprites.
 */
#include "LightmappedSceneController.h"

#include "engine/node/node.h"

#include <algorithm>
#include <ranges>

LightmappedSceneController::~LightmappedSceneController() { Clear(); }

// Things may be shown before the surfaces are. They wait in scenes_ without effect, and their
// changes are added when the static scene arrives.
void LightmappedSceneController::AddScene(LightmappedScene& scene) {
    scene.SetAlpha(scene.data.initialAlpha);
    scenes_.push_back({&scene, {}});
    if (hasStaticScene_ || scene.Owner().name != LightmappedScene::staticName) {
        UpdateRenderers(scene);
    } else {
        CreateDynamicLightmaps(scene);
        for (const Enabled& one : scenes_) UpdateRenderers(*one.scene);
    }
    UpdateDynamicLightmaps();
    // Connected last, so that setting the initial alpha above doesn't draw anything by itself.
    scenes_.back().alphaChanged =
        scene.AlphaChanged.Connect([this](LightmappedScene&) { UpdateDynamicLightmaps(); });
}

void LightmappedSceneController::CreateDynamicLightmaps(LightmappedScene& scene) {
    hasStaticScene_ = true;
    // The lightmaps keep a reference to this copy, so it must stay unchanged as long as they
    // exist.
    surfaces_ = scene.data.renderers;
    std::map<const Texture*, IDynamicLightmap*> made;
    for (int i = 0; i < int(surfaces_.size()); ++i) {
        const LightmappedRenderer& surface = surfaces_[std::size_t(i)];
        if (!surface.atlas) continue;
        // Surfaces that share an atlas share a lightmap: three with the atlases A, A and B get
        // two.
        IDynamicLightmap*& lightmap = made[surface.atlas.get()];
        if (!lightmap)
            lightmap = dynamicLightmaps_
                           .emplace_back(dynamicLightmapFactory_.Create(surface.atlas, surfaces_))
                           .get();
        if (surface.meshRenderer) indexedDynamicLightmaps_[i] = lightmap;
    }
}

IDynamicLightmap* LightmappedSceneController::LightmapOf(
    const LightmappedRenderer& renderer) const {
    const auto found = indexedDynamicLightmaps_.find(renderer.referenceIndex);
    return found == indexedDynamicLightmaps_.end() ? nullptr : found->second;
}

// Only entries without a sprite are changes. The lightmap keeps their addresses, so the list of
// renderers mustn't be resized until RemoveScene.
void LightmappedSceneController::UpdateRenderers(LightmappedScene& scene) {
    for (LightmappedRenderer& renderer : scene.data.renderers)
        if (IDynamicLightmap* const lightmap = LightmapOf(renderer);
            lightmap && !renderer.meshRenderer)
            lightmap->AddChange(renderer);
    RehookStaticLightmaps(scene);
}

// Assigns the lightmaps again, because a lightmap's texture may be replaced after each change.
void LightmappedSceneController::RehookStaticLightmaps(LightmappedScene& scene) {
    for (const LightmappedRenderer& renderer : scene.data.renderers) {
        if (!renderer.meshRenderer) continue;
        const IDynamicLightmap* const lightmap = LightmapOf(renderer);
        // A surface whose atlas has been replaced no longer matches its lightmap, and is shown
        // without one.
        const bool changes = lightmap && lightmap->BaseTexture() == renderer.atlas;
        renderer.meshRenderer->lightmap = isShown_ && changes ? lightmap->RenderTexture() : nullptr;
    }
}

void LightmappedSceneController::UpdateDynamicLightmaps() {
    for (const auto& lightmap : dynamicLightmaps_) lightmap->Render();
    for (const Enabled& one : scenes_) RehookStaticLightmaps(*one.scene);
}

void LightmappedSceneController::RemoveScene(LightmappedScene& scene) {
    for (LightmappedRenderer& renderer : scene.data.renderers)
        if (IDynamicLightmap* const lightmap = LightmapOf(renderer);
            lightmap && !renderer.meshRenderer)
            lightmap->RemoveChange(renderer);
    std::erase_if(scenes_, [&](const Enabled& one) { return one.scene == &scene; });
    // If the static scene goes first, the lightmaps stay for the remaining scenes, and are used
    // again if it returns.
    if (scenes_.empty()) Clear();
    UpdateDynamicLightmaps();
}

void LightmappedSceneController::Clear() {
    for (const LightmappedRenderer& surface : surfaces_)
        if (surface.meshRenderer) surface.meshRenderer->lightmap = nullptr;
    for (const auto& lightmap : dynamicLightmaps_) lightmap->Destroy();
    // The plain pointers go before the lightmaps they point to, and surfaces_ goes after them
    // because the lightmaps refer to it.
    indexedDynamicLightmaps_.clear();
    dynamicLightmaps_.clear();
    surfaces_.clear();
    hasStaticScene_ = false;
}

void LightmappedSceneController::RecreateAssets() {
    for (const auto& lightmap : dynamicLightmaps_) lightmap->RecreateAssets();
    UpdateDynamicLightmaps();
}

// Lightmaps are still drawn while they're hidden, so showing them again needs no drawing.
void LightmappedSceneController::SetShown(bool shown) {
    isShown_ = shown;
    for (const Enabled& one : scenes_) RehookStaticLightmaps(*one.scene);
}

std::vector<std::pair<Node*, const IDynamicLightmap*>> LightmappedSceneController::Lightmaps()
    const {
    std::vector<std::pair<Node*, const IDynamicLightmap*>> all;
    for (const auto& [index, lightmap] : indexedDynamicLightmaps_)
        if (const Ref<Sprite>& sprite = surfaces_[std::size_t(index)].meshRenderer)
            all.emplace_back(&sprite->Owner(), lightmap);
    return all;
}

// ---------------------------------------------------------------- all places
// Ignores scenes without data, because LightmappedScene::AddTo only sets the data after it has
// created the component.
void LightmappedSceneHandler::InitializeComponent(LightmappedScene& scene) {
    if (!Enabled || scene.data.renderers.empty()) return;
    // A map doesn't move its controllers, which matters because their callbacks hold their
    // address.
    const auto [controller, isNew] =
        sceneControllers_.try_emplace(&scene.Owner().Scene(), dynamicLightmapFactory_);
    // A new controller assumes that lightmaps are shown, so it must learn the setting before its
    // first scene.
    if (isNew) controller->second.SetShown(isShown_);
    controller->second.AddScene(scene);
}

void LightmappedSceneHandler::TeardownComponent(LightmappedScene& scene) {
    if (!Enabled || scene.data.renderers.empty()) return;
    const auto controller = sceneControllers_.find(&scene.Owner().Scene());
    if (controller == sceneControllers_.end()) return;
    controller->second.RemoveScene(scene);
    if (controller->second.IsEmpty()) sceneControllers_.erase(controller);
}

void LightmappedSceneHandler::RecreateAssets() {
    for (auto& [place, controller] : sceneControllers_) controller.RecreateAssets();
}

void LightmappedSceneHandler::SetShown(bool shown) {
    isShown_ = shown;
    for (auto& [place, controller] : sceneControllers_) controller.SetShown(shown);
}
