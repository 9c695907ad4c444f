/*
 * Adds a console command that switches the cameras of all views on the stack on or off, and leaves
 * the views themselves alone.
 */
#include "UIVisibilityToggler.h"

#include "engine/draw/cameras/camera.h"
#include "foundation/console/commands.h"
#include "ui/views/stack/IViewStack.h"

NAMED_ENUM(Visibility, on, off)

void UIVisibilityToggler::SetVisible(bool isVisible) const {
    for (const IView& view : viewStack_.Views()) {
        const auto layer = viewStack_.FindLayer(view);
        const IViewCamera* const camera = layer ? layer->GetCamera() : nullptr;
        // Views without a layer or a camera are skipped. Nothing is remembered, so a camera that
        // is created later isn't affected.
        if (camera && camera->VellumCamera()) camera->VellumCamera()->SetEnabled(isVisible);
    }
}

UICommandsSystem::UICommandsSystem(Commands& commands, IViewStack& viewStack)
    : toggler_(viewStack) {
    commands.Add("View.Visible", "Hides all views, or shows them again", {{"switch"}},
                 [this](Visibility to) { toggler_.SetVisible(to == Visibility::on); });
}
