#include "Hiders.h"

#include "engine/draw/cameras/camera.h"
#include "story/locations/ISceneLoader.h"
#include "ui/views/stack/IViewStack.h"

// ---------------------------------------------------------------- views
ViewStackHider::ViewStackHider(const IViewStack& viewStack) : viewStack_(viewStack) {
    for (IView& view : viewStack.Views())
        if (!dynamic_cast<IOverlayView*>(&view)) views_.emplace_back(view);
}

void ViewStackHider::HideAll() {
    for (const Ref<IView>& view : views_) {
        const auto layer = view ? viewStack_.FindLayer(*view) : nullptr;
        Camera* const camera =
            layer && layer->GetCamera() ? layer->GetCamera()->VellumCamera() : nullptr;
        if (!camera || !camera->Enabled()) continue;
        camera->SetEnabled(false);
        hiddenCameras_.emplace_back(*camera);
    }
}

void ViewStackHider::Restore() {
    for (const Ref<Component>& camera : std::exchange(hiddenCameras_, {}))
        if (camera) camera->SetEnabled(true);
}

// ---------------------------------------------------------------- locations
void LocationSceneHider::HideAll() {
    for (const ISceneLoader* const loader : sceneLoaders_.SceneLoaders()) {
        const Node* const scene = loader->VellumScene();
        if (!scene) continue;
        for (Node* const top : scene->Children()) {
            if (!top->ActiveSelf()) continue;
            top->SetActive(false);
            hidden_.emplace_back(*top);
        }
    }
}

void LocationSceneHider::Restore() {
    for (const Ref<Node>& top : std::exchange(hidden_, {}))
        if (top) top->SetActive(true);
}
